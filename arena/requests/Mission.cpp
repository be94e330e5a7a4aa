#include "arena/requests/Mission.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "core/config/L10NManager.h"
#include "engine/Log.h"
#include "engine/data/Format.h"
#include "engine/data/Text.h"
#include "player/PlayerManager.h"
#include "units/damage/DamageManager.h"

namespace {

std::string MissionText(const std::string& key) { return L10NManager::GetCurrentL10NContentByKey(key, key); }

// Some requests have lines of their own at the desk.
const char* AnnouncedAs(int id) {
    return id == 2004 ? "PickRubbish" : id == 1009 ? "Injured" : id == 2002 ? "Airdrop" : "";
}
const char* PraisedAs(int id) { return id == 1016 ? "Jump" : ""; }

}   // namespace

int Mission::IdOfClass(const std::string& className) {
    std::vector<std::string> pieces = Text::Split(className, '_');
    int id = INVALID_ID;
    if (pieces.size() < 3 || !Text::Read(pieces[1], id)) Log::Warning(className, " 自动设置ID失败");
    return id;
}

// --- Texts

std::string Mission::GetName() const { return MissionText(info.nameKey); }
std::string Mission::GetDescription() const { return MissionText(info.descriptionKey); }
std::string Mission::GetOriginCountDescription() const { return MissionText(info.countDescriptionKey); }

std::string Mission::GetHint() const {
    return L10NManager::GetCurrentL10NContentByKey("Mission." + std::to_string(m_ID) + ".Hint");
}

std::string Mission::GetCountDescription() const {
    return Format(GetOriginCountDescription(), Format("{0:0.0}", m_Timer));
}

void Mission::UpdateCountDescriptionUI() {
    if (IsRunning() || status == MissionStatus::Restart) onCountDescriptionUpdate(GetCountDescription());
}

// --- A run

void Mission::Start() {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnNewAudienceMissionComment(AnnouncedAs(m_ID));
    isHeld = false;
    OnReset();
    OnStart();
    SetListening(true);
    onStarted();
    ChangeStatus(MissionStatus::Running);
    UpdateCountDescriptionUI();
}

void Mission::SetHeld(bool held) {
    if (std::exchange(isHeld, held) != held && status == MissionStatus::Running) SetListening(!held);
}

void Mission::Update(float deltaTime) {
    if (!IsRunning()) return;
    m_Timer += deltaTime;
    if (CheckRestart()) ChangeStatus(MissionStatus::Restart);
    OnUpdate(deltaTime);
    onUpdate(m_Timer);
    // When both hold, the player gets the benefit of the doubt.
    if (CheckFailure()) ChangeStatus(MissionStatus::Failure);
    if (CheckSuccess()) ChangeStatus(MissionStatus::Success);
}

void Mission::ChangeStatus(MissionStatus newStatus) {
    status = newStatus;
    if (newStatus == MissionStatus::Restart) {
        onReset();
        OnReset();
        status = MissionStatus::Running;
    } else if (newStatus == MissionStatus::Success) {
        onSucceed();
        OnSuccess();
    } else if (newStatus == MissionStatus::Failure) {
        onFailed();
        OnFailure();
    }
}

void Mission::OnSuccess() {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnCompleteAudienceMissionComment(PraisedAs(m_ID));
    PlayerManager::TriggerPlayerEvent(PlayerEventType::MissionComplete);
}

void Mission::Stop() {
    SetListening(false);
    OnStop();
    onStopped();
    for (EventHandlers* event : std::initializer_list<EventHandlers*>{
             &onStarted, &onUpdate, &onReset, &onSucceed, &onFailed, &onCountDescriptionUpdate, &onStopped}) {
        event->Clear();
    }
    ChangeStatus(MissionStatus::Inactive);
}

void Mission::SetListening(bool listens) {
    Ref<PlayerManager> players = PlayerManager::instance;
    DamageManager::OnAnyUnitReceiveDamageEvent.Remove(this, &Mission::OnAnyUnitDamaged);
    if (players) players->PlayerEvent.Remove(this, &Mission::HearPlayer);
    if (!listens) return;
    DamageManager::OnAnyUnitReceiveDamageEvent.Add(this, &Mission::OnAnyUnitDamaged);
    if (players) players->PlayerEvent.Add(this, &Mission::HearPlayer);
}

void Mission::HearPlayer(PlayerEventType event, const std::any& detail, const std::any&) {
    OnPlayerEvent(event, detail);
}
