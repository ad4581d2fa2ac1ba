// RoleFace: the painted face of a role: her colours, her mood, and a blink every few seconds.
#pragma once
#include <map>
#include <optional>

#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/characters/figure/face_picture.h"

class ModelRenderer;
class Texture;
struct MeshMaterial;

class RoleFace : public Component {
 public:
  std::string person;  // whose drawings these are
  Ref<ModelRenderer> head;

  // Ends when the new colours show, or when newer ones have taken their place. Without drawings she keeps her skin.
  Task<> Paint(FaceColours colours);
  void SetMood(std::string_view mood);  // it shows as soon as it is painted
  void SetGaze(float gaze);             // of MeshMaterial
  void OpenEyes();                      // for a picture, which would keep a blink
  COMPONENT(Component, person, head)

 protected:
  void OnUpdate() override;

 private:
  Task<> PaintMood(std::string mood, int painting);
  Task<> AddMood(std::string mood, int painting);
  void Show(const std::string& mood);
  MeshMaterial* Face() const;  // null without a head
  void Close(float share);     // her lids, on the way to closed eyes

  std::map<std::string, std::shared_ptr<const Texture>> pictures_, next_;  // by mood
  FaceColours colours_;
  std::string mood_ = "smile", shown_;
  int painting_ = 0;  // counts the changes of colour
  float untilBlink_ = 3;
  std::optional<std::size_t> lashes_;  // those that show, among the parts of her head
};
