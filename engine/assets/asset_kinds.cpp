// The kinds of assets that the engine itself knows.
#include "engine/assets/asset_kind.h"
#include "engine/base/json.h"
#include "engine/device/files.h"
#include "engine/draw/gpu.h"
#include "engine/draw/model_file.h"
#include "engine/draw/room_file.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animation_clip.h"
#include "engine/motion/bone_clips.h"
#include "engine/scene/template.h"
#include "engine/sound/audio_clip.h"

// Throws the reader's error, so that loaders needn't check; the asset store catches it and makes
// it the error of the operation.
static std::string TextOf(const AssetFile& file) {
  std::string text, error;
  if (!Files::Read(file.path, text, &error)) throw std::runtime_error(error);
  return text;
}

void ReadRecordFile(const AssetFile& file, void* record, const TypeInfo& type) {
  ReadJson(TextOf(file), record, type, JsonLists::Replace);
}

// Turns a Ref into a shared_ptr to the same object, without a copy. The deleter frees nothing
// itself but holds the Ref, so the object lives at least as long as the shared_ptrs to it. Null
// stays null, which the store takes as no content.
template <class T>
static std::shared_ptr<const T> Keep(Ref<const T> object) {
  return object ? std::shared_ptr<const T>(object.Get(), [object](const T*) {}) : nullptr;
}

// What ships is found by its path everywhere, and kept once; what was downloaded is read from where it lies.
static std::shared_ptr<const Template> LoadTemplate(const AssetFile& file) {
  if (file.isShipped) return Keep(Ref<const Template>(Template::Load(file.name)));
  // The store has cut the ending off the name, so Parse gets it put back.
  return Keep<Template>(Template::Parse(file.name + ".xml", TextOf(file)));
}
static std::shared_ptr<const AnimatorController> LoadController(const AssetFile& file) {
  if (file.isShipped) return Keep(Ref<const AnimatorController>(AnimatorController::Load(file.name)));
  return Keep<AnimatorController>(AnimatorController::Parse(file.name, TextOf(file)));
}
static std::shared_ptr<const Sprite> LoadSprite(const AssetFile& file) {
  // The deleter does nothing because the pointer owns nothing.
  return {Sprites::Find(file.name), [](const Sprite*) {}};  // sprites live as long as their pages
}
static std::shared_ptr<const Texture> LoadTexture(const AssetFile& file) {
  Picture picture;
  if (!DecodePng(TextOf(file), picture)) throw std::runtime_error(file.path + " is no picture");
  // Changes the picture in place, so it has to come before the texture is made from it.
  MultiplyAlpha(picture);
  return std::make_shared<Texture>(picture, true);
}
static std::shared_ptr<const PictureFile> LoadPictureFile(const AssetFile& file) {
  return std::make_shared<PictureFile>(TextOf(file));
}
static std::shared_ptr<const Model> LoadModel(const AssetFile& file) {
  return std::make_shared<Model>(ReadModel(file.path));
}
static std::shared_ptr<const Room> LoadRoom(const AssetFile& file) {
  return std::make_shared<Room>(ReadRoom(file.path));
}
static std::shared_ptr<const BoneClips> LoadBoneClips(const AssetFile& file) {
  return std::make_shared<BoneClips>(BoneClips::Read(file.path));
}
static std::shared_ptr<const AudioClip> LoadClip(const AssetFile& file) {
  std::string error;
  const AudioClip clip = AudioClip::Open(file.path, error);
  // A clip that couldn't be opened tests as false, and what Open wrote to error is thrown.
  if (!clip) throw std::runtime_error(error);
  return std::make_shared<AudioClip>(clip);
}

// The type's spelling here becomes the name of the kind, and the store compares it with the kind
// written in catalogues. A type renamed only in code would no longer match its entries.
ASSET_KIND(Template, LoadTemplate)
ASSET_KIND(AnimatorController, LoadController)
ASSET_KIND(Sprite, LoadSprite)
ASSET_KIND(Texture, LoadTexture)
ASSET_KIND(PictureFile, LoadPictureFile)
ASSET_KIND(Model, LoadModel)
ASSET_KIND(Room, LoadRoom)
ASSET_KIND(BoneClips, LoadBoneClips)
ASSET_KIND(AudioClip, LoadClip)
