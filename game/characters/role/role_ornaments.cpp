// Ornaments: a bow in her hair, wings on a dress. They are parts of a model whose names say so, and wings hang on her back
// as well.
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/characters/extras/attachments.h"
#include "game/characters/extras/cloth_extra_manager.h"
#include "game/characters/role/role.h"
#include "game/characters/role/role_figure.h"

ModelRenderer* Role::PieceOf(DressCategory category) const {
  return figure_->Find(category == DressCategory::HairStyle ? HairId() : look_.Of(category));
}

// Its place among the parts of the piece, or none.
static std::optional<std::size_t> FindOrnament(const ModelRenderer* piece) {
  if (!piece) return std::nullopt;
  const std::vector<Mesh::Part>& parts = piece->ShownMesh()->Parts();
  for (std::size_t i = 0; i < parts.size(); ++i)
    if (parts[i].name == "HairStyle_acc" || parts[i].name == "Dress_wing") return i;
  return std::nullopt;
}

std::optional<bool> Role::ShowsOrnament(DressCategory category) const {
  return FindOrnament(PieceOf(category)) ? std::optional(!HidesOrnament(category)) : std::nullopt;
}

void Role::ShowOrnament(DressCategory category, bool isShown) {
  if (isShown)
    hiddenOrnaments_.erase(category);
  else
    hiddenOrnaments_.insert(category);
  ApplyOrnaments();
}

void Role::ApplyOrnaments() {
  for (const DressCategory category : {DressCategory::Dress, DressCategory::HairStyle}) {
    ModelRenderer* piece = PieceOf(category);
    const std::optional<std::size_t> ornament = FindOrnament(piece);
    if (!ornament) {
      hiddenOrnaments_.erase(category);
      continue;
    }
    const bool isShown = !HidesOrnament(category);
    piece->OwnMaterial(*ornament)->isVisible = isShown;
    const Attachments* attachments = ClothExtraManager::Instance().GetService<Attachments>();
    if (!attachments) continue;
    auto* attached = dynamic_cast<AttachmentUnderBone*>(attachments->Of(*this, piece->Owner()->name));
    if (attached && attached->isWing) attached->SetActive(isShown);
  }
}
