/*
 * Makes a button for each piece of skin and lets a tester hide or show it by hand. Switch hands
 * the list over in skinHiddenByTester and then calls Wear with nothing new. OnChanged tells the
 * cases apart by the ids worn: if they are the same the tester's choice stays, if they differ it
 * is dropped and the list starts again from what the clothes hide.
 */
#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/device/window.h"
#include "engine/scene/operation.h"
#include "engine/scene/template.h"
#include "engine/space/model_renderer.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/characters/config/hidden_skin.h"
#include "game/debug/people/overlays.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GameDebugBodyHide)
OPERATIONS(GameDebugBodyHide, SwitchClothDisplay, CopyToClipboard, Close)

void GameDebugBodyHide::OnCreated() {
  Role* client = ClientOnStage();
  if (!client) return;
  for (const std::string& piece : SkinPieces()) {
    const Ref<QzButton> button = Instantiate(part.Get(), parts.Get());
    button->Owner()->SetActive(true);
    // The name is the key by which UpdateButtons finds the piece again.
    button->Owner()->name = piece;
    button->Owner()->GetInChildren<Text>()->SetText(piece);
    button->onClick.Add(this, [this, piece] { Switch(piece); });
  }
  // Filled before OnChanged is registered, because that compares with worn_.
  worn_ = client->Look().Ids();
  hidden_ = SkinHiddenBy(worn_);
  client->onChanged.Add<&GameDebugBodyHide::OnChanged>(this);
  UpdateButtons();
}

void GameDebugBodyHide::OnDestroyed() {
  // Nothing was changed by hand, so she needn't be dressed again.
  if (!skinHiddenByTester && showsCloth_) return;
  skinHiddenByTester.reset();
  if (Role* client = ClientOnStage()) client->Wear({}).Forget();
}

void GameDebugBodyHide::Switch(const std::string& piece) {
  // Nothing erased means that it was shown, so it is hidden now. Pressed twice, a piece is back
  // where it was.
  if (std::erase(hidden_, piece) == 0) hidden_.push_back(piece);
  skinHiddenByTester = hidden_;
  UpdateButtons();
  if (Role* client = ClientOnStage()) client->Wear({}).Forget();
}

// Other clothes hide other parts of her: what was switched by hand is forgotten.
void GameDebugBodyHide::OnChanged() {
  Role* client = ClientOnStage();
  if (!client) return;
  const std::vector<std::string> before = std::exchange(worn_, client->Look().Ids());
  // The same clothes: only their visibility is set again, in case the renderers are new.
  if (worn_ == before) return ShowClothes();
  // The last new id wins: from a, b to b, c, d it is d.
  for (const std::string& id : worn_)
    if (std::ranges::find(before, id) == before.end()) lastCloth_ = id;
  showsCloth_ = true;
  const bool isOwnChoice = skinHiddenByTester.has_value();
  skinHiddenByTester.reset();
  hidden_ = SkinHiddenBy(worn_);
  UpdateButtons();
  // Needed only if the tester's list was in force. If this reports a change, the ids are equal and
  // it ends at ShowClothes, so it can't go round in circles.
  if (isOwnChoice) client->Wear({}).Forget();
}

void GameDebugBodyHide::UpdateButtons() {
  for (const Ref<SceneObject>& button : parts->Children())
    button->Get<Image>()->color =
        std::ranges::find(hidden_, button->name) == hidden_.end() ? enableColor : disableColor;
}

void GameDebugBodyHide::SwitchClothDisplay() {
  showsCloth_ = !showsCloth_;
  ShowClothes();
}

void GameDebugBodyHide::ShowClothes() {
  const Role* client = ClientOnStage();
  if (!client) return;
  for (ModelRenderer* model : client->Owner()->GetAllInChildren<ModelRenderer>())
    if (FindDress(model->Owner()->name)) model->SetEnabled(showsCloth_);
}

void GameDebugBodyHide::CopyToClipboard() {
  std::string text = lastCloth_ + "\t\t";
  // Goes by the order of SkinPieces, not of the presses, so the same choice gives the same text.
  for (const std::string& piece : SkinPieces())
    if (std::ranges::find(hidden_, piece) != hidden_.end()) text += piece + "\t";
  Window::SetClipboardText(text);
}
