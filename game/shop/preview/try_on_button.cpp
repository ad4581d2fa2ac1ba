/*
 * A click opens the try-on panel for the goods last given to Offer, provided they are already on
 * the phone; otherwise she only gets a tip. Try waits for the panel to end and hands what she
 * still wears to onBack, while isOpen_ keeps a second click from opening it twice.
 */
#include "game/shop/preview/try_on_button.h"

#include "engine/base/type_info.h"
#include "game/shop/preview/shop_pack_preview.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/widgets/progress_loading.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(TryOnButton)

void TryOnButton::OnCreated() {
  Owner()->Get<QzButton>()->onClick.Add(this, [this] { Try().Forget(); });
}

void TryOnButton::Offer(std::string name, RewardList goods) {
  name_ = std::move(name);
  goods_ = std::move(goods);
  Owner()->SetActive(ShopPackPreview::CanShow(goods_));
  if (Owner()->IsActiveSelf())
    ProgressUtil::InitProgressLoading(Owner()->Find("icon"), ShopPackPreview::Fetch(name_, goods_));
}

Task<> TryOnButton::Try() {
  if (!ShopPackPreview::IsHere(name_))
    co_return NormalTipsControl::Instance().EnqueueMessage(
        GameTipInfoData::FromTextKey("txt_Addressable_Tooltip_002"));
  if (std::exchange(isOpen_, true)) co_return;
  const Ref<TryOnButton> self = this;
  isTried_ = true;
  if (onTry) onTry();
  std::vector<std::string> kept =
      co_await ShopPackPreview::Show(goods_, name_, chosen ? chosen() : std::vector<std::string>());
  // The button may have gone while she was dressing; then neither its fields nor onBack may be
  // touched.
  if (!self || IsDying()) co_return;
  isOpen_ = false;
  if (onBack) onBack(std::move(kept));
}
