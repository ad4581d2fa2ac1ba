/*
 * Joins the walk home with the sending of a photo. Play hands Send to WalkHome as its pause
 * callback; Send asks for a name if that is still due, then lets her choose a photo and post it.
 * The index from the choice picks the photo for the card and is passed on to onPosted.
 */
#include "game/photo/photo_walk.h"

#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/walk_home.h"
#include "game/missions/mission_manager.h"
#include "game/photo/name_popup.h"
#include "game/photo/photo_choice.h"
#include "game/photo/photo_post.h"

// Only once, whatever kind of photo it is. Who just closes it may still choose a name in the settings.
static Task<> AskForName(std::shared_ptr<const Texture> photo, std::string place) {
  if (!GameEntry::GetModule<StorageManager>().StorageData().missionData->firstSelfieMission) co_return;
  // Cleared before asking, so closing the popup also counts as having been asked.
  GameEntry::GetModule<StorageManager>().Edit().missionData->firstSelfieMission = false;
  co_await SettingsNamePopup::Ask(std::move(photo), std::move(place));
}

static Task<> Send(PhotoWalk walk) {
  if (walk.photos.empty()) co_return;
  // Shows the second photo, so a set that isn't empty needs at least two; TakePhotos gives three
  // or none.
  co_await AskForName(walk.photos[1], walk.place);
  const int chosen = co_await SelfiePictureSelectPopup::Choose(walk.choice, walk.photos, walk.place);
  // onPosted is optional and is called only after a photo was really sent.
  if (co_await SelfiePicturePostPopup::Send(walk.post, walk.photos[std::size_t(chosen)], walk.place,
                                            walk.words) &&
      walk.onPosted)
    walk.onPosted(chosen);
}

Task<> PhotoWalk::Play(PhotoWalk walk) {
  // Copied out first, as walk itself moves into the callback below.
  const std::vector<std::string> look = walk.look;
  const std::string attempt = walk.missionUuid;
  co_await WalkHome::Play({.scene = "selfie/selfie_mission_out",
                           .look = look,
                           .missionUuid = attempt,
                           .onPause = [walk = std::move(walk)] { return Send(walk); }});
}
