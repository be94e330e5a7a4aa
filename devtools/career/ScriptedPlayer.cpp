#include "devtools/career/ScriptedPlayer.h"

#include "devtools/career/Errand.h"
#include "devtools/career/Eyes.h"
#include "devtools/fighter/Fighter.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Templates.h"

#include <sstream>

REGISTER_COMPONENT(ScriptedPlayer) {}

void ScriptedPlayer::Begin(const std::string& errands, Ref<SceneObject> ownFighter) {
    own = ownFighter;
    object->SurviveSceneChange();
    StartRoutine(Run(errands));
}

Routine ScriptedPlayer::Run(std::string errands) {
    std::istringstream words(errands);
    std::string word;
    try {
        while (words >> word) {
            size_t sign = word.find('=');
            Errand::Work work = Errand::Find(word.substr(0, sign));
            if (!work) throw Stuck("there is no such errand");
            // "Story=3" calls its work with 3; "Quit" has no sign, so the whole word is the name
            // and the number is 0.
            co_await work(sign == std::string::npos ? 0 : std::stoi(word.substr(sign + 1)));
        }
        isDone = true;
    } catch (const std::exception& error) {
        Log::Error("The scripted player is stuck in ", word, " after ", static_cast<int>(Time::Real()),
                   " s: ", error.what(), "; ", Eyes::Whereabouts());
    }
    Engine::Quit();
}

Ref<Fighter> ScriptedPlayer::CurrentFighter() const { return (standIn ? standIn : own)->Get<Fighter>(); }

void ScriptedPlayer::StandIn(const std::string& fighter) {
    if (standIn) standIn->Destroy();
    own->SetActive(fighter.empty());
    if (!fighter.empty()) standIn = Instantiate(fighter, object);
}
