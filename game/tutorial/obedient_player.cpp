/*
 * Plays through the tutorial by itself, looking, waiting and tapping until a given condition
 * holds. Play asks NextPlace for a point twice, 0.9 s apart, and taps the second one only when
 * both looks found something. NextPlace prefers what a guide shows, then the plain buttons; after
 * a while without a touch it also tries the next thing in the dress view and the ways to a
 * mission. What is remembered between passes sits in Play's locals: the time waited, the last
 * thing touched and how often. Follow turns the words of a script into such a condition.
 */
#include "game/tutorial/obedient_player.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/loop/drive.h"
#include "engine/loop/drive_target.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/event_system.h"
#include "engine/ui/scroll_view.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/tutorial/mission_guide.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"

// Where there is only one thing to press, no guide has to say so.
static const char* const plain[] = {"popup_reward_client/_claimButton",
                                    "FTUERewardsPopup/collectButton",
                                    "PopupLayer/loseClaimBtn",
                                    "MissionRewardUI/loseClaimBtn",
                                    "ContestRewardUI/loseClaimBtn",
                                    "ChallengeRankRewardUI/winClaimBtn",
                                    "StylistRewardPanel/_claimButton",
                                    "StylistLevelupPanel/_claimButton",
                                    "ClothRewardPopup/collectButton",
                                    "MissionRewardUI_NoTopLayer/winClaimBtn",
                                    "MissionRewardUI/winClaimBtn",
                                    "MissionUpgradeView/m_ButtonGiveUp",
                                    "popup_starup/m_ButtonClose",
                                    "SevenDayPopup/m_BtnClaim",
                                    "ChallengeRankPopup/m_BtnClaim",
                                    "RewardPresentationPopup/collectButton",
                                    "DialogPlayer/buttonAutoPlay",
                                    "FTUERewardsPopup_RoomDeco/collectButton",
                                    "Festival_FreeGift/collectButton",
                                    "DecoExpansionPanel/_claimButton",
                                    "DecoRewardPanel/_niceButton",
                                    "SelfieDialogPlayer/_continueButton",
                                    "ZurizadaDialogPlayer/_continueButton",
                                    "ZurizadaRewardUI/winClaimBtn",
                                    "TopStylistTimelinePlayer/continueButton",
                                    "TopStylistBattleRewardUI/claimButton",
                                    "ConfirmPopup/cancelButton",
                                    "popup_selfie_change_name/buttonConfirm",
                                    "popup_selfie_picture_select/buttonSubmit",
                                    "popup_selfie_picture_select/item2/button",
                                    "popup_selfie_picture_post/buttonPost"};
// After a while without a word she leaves offers and takes the next mission by herself.
static const char* const toMission[] = {"PopupLayer/closeButton",
                                        "popup_progress_shop/m_ButtonClose",
                                        "PopupLayer/closeBtn",
                                        "popup_selfie_change_name/buttonClose",
                                        "ZurizadaEventInfoCard/close",
                                        "MazeInfoPop/closeBtn",
                                        "HiddenMainPop/closeBtn",
                                        "SortingMainPop/closeBtn",
                                        "RequestNotificationPermissionPopup/thanksButton",
                                        "StylistXpPanel/claim",
                                        "ActivityMainView/card/accept",
                                        "ActivityMainView/MissionItemView/accept",
                                        "MenuView/Mission",
                                        "DecoMainView/closeButton"};

// A button counts only when the event system finds it at its own middle. Otherwise it gives no
// place, and NextPlace goes on to the next path.
static std::optional<Vector2> PlaceOf(const std::string& path) {
  const SceneObject* button = FTUEUI::FindThing(path);
  const Vector2 middle = button ? button->Rect()->WorldBounds().Center() : Vector2();
  return button && EventSystem::IsOver(*button, middle) ? std::optional(middle) : std::nullopt;
}

// What lies further down in its list comes into sight first.
static std::optional<Vector2> PlaceOfNextThing() {
  const std::string next = MissionGuide::NextThing();
  const SceneObject* thing = FTUEUI::FindThing(next);
  ScrollView* list = thing ? thing->GetInParents<ScrollView>() : nullptr;
  // A thing that can already be touched stays where it is. After scrolling, its place is asked for
  // afresh, since its bounds have moved with the list.
  if (list && !PlaceOf(next)) ScrollRectMoveTool(list).SetMiddle(thing->Rect());
  return PlaceOf(next);
}

std::optional<Vector2> ObedientPlayer::NextPlace(bool isAlone) {
  if (const SceneObject* hand = Drive::FindVisible("FTUEUI/hand")) return Vector2(hand->Position());
  // While this is visible the answer is the bubble or nothing. The lists below aren't tried, so no
  // other button is pressed past the guide.
  if (Drive::FindVisible("FTUEUI/rootContinue")) return PlaceOf("FTUEUI/bubble");
  for (const char* path : plain)
    if (const auto place = PlaceOf(path)) return place;
  if (!isAlone) return std::nullopt;
  if (Drive::FindVisible("DressView"))
    if (const auto place = PlaceOfNextThing()) return place;
  for (const char* path : toMission)
    if (const auto place = PlaceOf(path)) return place;
  return std::nullopt;
}

// NextPlace gives only a point, so the thing is named by the first hit there. Play counts repeated
// touches by this name, and taps that hit nothing count as one thing.
static std::string NameOf(Vector2 place) {
  std::vector<UiHit> hits;
  EventSystem::Raycast(place, hits);
  return hits.empty() ? "nothing" : hits.front().object->Path();
}

Task<> ObedientPlayer::Play(std::function<bool()> isOver, std::string pictures) {
  // waited grows by look once a pass, so alone is exceeded after nine looks from the start without
  // a touch (8.1 s). Time spent on pictures or on turning to a thing isn't counted.
  constexpr float look = 0.9f, alone = 8, patience = 90;  // seconds
  constexpr int mostTouches = 9;                          // of one thing
  std::string last = "the start";
  float waited = 0;
  for (int step = 1, touches = 0; !isOver(); waited += look) {
    // The tenth touch of one thing in a row makes touches 10, and the next pass gives up unless
    // isOver holds by then. This ends runs in which taps change nothing.
    if (waited > patience || touches > mostTouches) {
      if (!pictures.empty()) co_await Drive::TakePicture(pictures + "_stuck.png");
      throw std::runtime_error("nobody says how to go on after " + last);
    }
    if (waited > alone && Drive::FindVisible("DressView"))
      co_await FTUEUI::TurnToThing(MissionGuide::NextThing());
    const std::optional<Vector2> before = NextPlace(waited > alone);
    co_await Seconds(look);
    const std::optional<Vector2> place = NextPlace(waited > alone);  // it has come to rest
    // The goal may have been reached during the wait, and a tap now would go beyond it. continue
    // still adds look to waited.
    if (!before || !place || isOver()) continue;
    if (!pictures.empty()) co_await Drive::TakePicture(Format("{0}_{1:00}.png", pictures, step));
    ++step;
    const std::string touched = NameOf(*place);
    LogInfo("After {1:0.0} s she touches {0}", touched, waited);
    waited = 0;
    // Only touches in a row count: after A, A, B, A the count is back at 1.
    touches = touched == last ? touches + 1 : 1;
    last = touched;
    co_await Drive::TapAt(*place);
  }
}

// words[1] must be there. In the script line "follow MenuRoleView/_level 6" it is the path, and 6
// is the text. Pictures come from the fourth word only, so they need a text before them, which may
// be empty.
Task<> ObedientPlayer::Follow(const std::vector<std::string>& words) {
  if (words[1] == "tutorial")
    co_return co_await Play(
        [] { return GameEntry::GetModule<StorageManager>().StorageData().NewFtueSaveData->_ftueComplete; });
  const std::string path = words[1], text = words.size() > 2 ? words[2] : "",
                    pictures = words.size() > 3 ? words[3] : "";
  // The condition refers to path and text in this coroutine's frame, which lives on because Play
  // is awaited here.
  co_await Play(
      [&] {
        const SceneObject* thing = Drive::FindVisible(path);
        return thing && (text.empty() || DriveTarget::Shows(*thing, text));
      },
      pictures);
}
