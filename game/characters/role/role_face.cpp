/*
 * Paints a picture of the face for each mood and switches between them, with blinks in between.
 * Paint prepares the blink and the current mood in next_ and swaps them in together; SetMood has
 * further moods painted when they are first needed. OnUpdate runs the blink and calls Show and
 * Close each frame. Each Paint raises painting_, and work begun under an older number is thrown
 * away.
 */
#include "game/characters/role/role_face.h"

#include "engine/base/background.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "engine/draw/gpu.h"
#include "engine/space/model_renderer.h"
#include "game/assets/module/asset_manager.h"
#include "game/characters/config/avatar_config.h"

REGISTER_TYPE(RoleFace)

static const std::string blink = "blink";
constexpr float blinkTakes = 0.2f;

Task<> RoleFace::Paint(FaceColours colours) {
  colours_ = colours;
  next_.clear();
  const int painting = ++painting_;
  const Task<> blinking = PaintMood(blink, painting), mood = PaintMood(mood_, painting);
  co_await blinking;
  co_await mood;
  // A newer Paint has already cleared next_ and is filling it, so an older one must leave it
  // alone.
  if (painting != painting_ || IsDying()) co_return;
  pictures_ = std::move(next_);
  next_.clear();
  // Without this Show would return at once for an unchanged mood, and the old colours would stay
  // on her.
  shown_.clear();
  Show(mood_);
}

// What is drawn around her eyes; none when there is no such thing.
static Task<std::shared_ptr<const Picture>> LoadEyeMakeup(std::string id) {
  if (id.empty()) co_return nullptr;
  const AssetLoadHandle<PictureFile> file = AssetManager::LoadAssetAsync<PictureFile>("makeup/" + id);
  co_await file.Task();
  const auto drawing = std::make_shared<Picture>();
  const bool isDrawn = file.Content() && DecodePng(file.Content()->png, *drawing);
  // The decoded drawing is a separate picture, so the file can go whether decoding worked or not.
  file.Release();
  if (!isDrawn) {
    LogWarning("{0} has no drawing for her eyes", id);
    co_return nullptr;
  }
  MultiplyAlpha(*drawing);
  co_return drawing;
}

Task<> RoleFace::PaintMood(std::string mood, int painting) {
  const AssetLoadHandle<PictureFile> file =
      AssetManager::LoadAssetAsync<PictureFile>("faces/" + person + "_" + mood);
  co_await file.Task();
  if (!file.Content()) {
    LogWarning("{0} has no face for {1}", person, mood);
    co_return;
  }
  const auto picture = std::make_shared<Picture>();
  const std::shared_ptr<const Picture> makeup = co_await LoadEyeMakeup(colours_.eyeMakeup);
  // The task holds its own references and a copy of the colours, and so doesn't reach into this
  // component from the background.
  co_await RunInBackground([picture, makeup, drawing = file.Shared(), colours = colours_] {
    Picture planes;
    if (!DecodePng(drawing->png, planes)) return;
    *picture = ComposeFace(planes, colours);
    if (makeup && picture->width > 0) AddEyeMakeup(*picture, *makeup, colours.eyePlaces);
  });
  file.Release();
  // A width of 0 means that the file could not be decoded or composed. The mood then gets no
  // entry, and Show keeps the last picture.
  if (painting != painting_ || picture->width == 0) co_return;
  next_[mood] = std::make_shared<Texture>(*picture);
}

void RoleFace::SetMood(std::string_view mood) {
  if (mood_ == mood || mood.empty()) return;
  mood_ = mood;
  untilBlink_ = 0;  // eyes close while a face changes
  if (pictures_.contains(mood_)) return;
  // Nobody waits for this one. The former face stays until the picture is in pictures_, where Show
  // finds it on a later frame.
  AddMood(mood_, painting_).Forget();
}

Task<> RoleFace::AddMood(std::string mood, int painting) {
  co_await PaintMood(mood, painting);
  if (painting != painting_) co_return;
  pictures_.merge(next_);
  next_.clear();
}

void RoleFace::OnUpdate() {
  untilBlink_ -= FrameClock::Current().delta;
  if (untilBlink_ < -blinkTakes) untilBlink_ = GameRandom().Range(3.0f, 5.0f);
  // untilBlink_ runs from above 0 down to -0.2. At -0.05 left is 0.5 and the lids are 0.83 closed;
  // between about -0.06 and -0.14 it exceeds 0.6 and the blink picture takes over with wink back
  // at 0. While it is above 0, left is negative and the eyes stay open.
  const float left = 1 - std::abs(2 * -untilBlink_ / blinkTakes - 1);  // up to 1 in the middle of it
  constexpr float closedFrom = 0.6f;
  // Show goes before Close, since it sets lashes_, which Close then shows or hides.
  Show(left > closedFrom ? blink : mood_);
  Close(left > closedFrom ? 0 : std::max(0.0f, left / closedFrom));
}

void RoleFace::Close(float share) {
  if (MeshMaterial* face = Face()) face->wink = share;
  if (!lashes_) return;
  constexpr float stiff = 0.2f;  // these don't bend; the painted ones go down with her lids
  head->OwnMaterial(*lashes_)->isVisible = share < stiff;
}

// Null without a head, a mesh or a part called "face"; callers have to check.
MeshMaterial* RoleFace::Face() const {
  if (!head || !head->ShownMesh()) return nullptr;
  const std::vector<Mesh::Part>& parts = head->ShownMesh()->Parts();
  const auto face = std::ranges::find(parts, "face", &Mesh::Part::name);
  return face == parts.end() ? nullptr : head->OwnMaterial(std::size_t(face - parts.begin()));
}

void RoleFace::SetGaze(float gaze) {
  if (MeshMaterial* face = Face()) face->gaze = gaze;
}

void RoleFace::OpenEyes() {
  // Puts the next blink off to at least 1 from now; a longer wait is kept.
  untilBlink_ = std::max(untilBlink_, 1.0f);
  Show(mood_);
  Close(0);
}

void RoleFace::Show(const std::string& mood) {
  if (mood == shown_ || !head || !head->ShownMesh()) return;
  const auto picture = pictures_.find(mood);
  if (picture == pictures_.end()) return;
  // Set only once a picture was found, so a mood still being painted is tried again each frame.
  shown_ = mood;
  const MoodConfig* config = StaticDataService<AvatarConfigJson>::Instance().GameData.moodConfig.Find(mood);
  const std::string lashes = "lashes " + (config ? config->eyes : "open");
  const std::vector<Mesh::Part>& parts = head->ShownMesh()->Parts();
  for (std::size_t i = 0; i < parts.size(); ++i) {
    if (parts[i].name == "face") head->OwnMaterial(i)->texture = picture->second;
    if (!parts[i].name.starts_with("lashes")) continue;
    // Of all the lash parts only the one that fits the mood's eyes stays visible; a mood without a
    // config uses "lashes open".
    head->OwnMaterial(i)->isVisible = parts[i].name == lashes;
    if (parts[i].name == lashes) lashes_ = i;
  }
}
