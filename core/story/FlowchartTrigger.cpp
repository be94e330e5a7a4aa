#include "core/story/FlowchartTrigger.h"

#include "engine/flowcharts/Flowchart.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Collider.h"

REGISTER_COMPONENT(FlowchartTrigger) {
    Field("targetFlowchart", &FlowchartTrigger::targetFlowchart);
    Field("tagFilter", &FlowchartTrigger::tagFilter);
}

void FlowchartTrigger::OnCreate() {
    if (Ref<MeshRenderer> look = Get<MeshRenderer>()) look->SetEnabled(false);
}

void FlowchartTrigger::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    if (targetFlowchart && other->object->Tag() == tagFilter) targetFlowchart->Send("Start");
}
