/*
 * Writes a discount on a label: a float becomes a percentage through IntUtil::GetSaleInt, a string
 * is shown unchanged.
 */
#include "game/ui/widgets/discount_view.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/basics/number_tool.h"

REGISTER_TYPE(DiscountView)

void DiscountView::InitUI(float discount) { InitUI(Format("{0}%", IntUtil::GetSaleInt(discount))); }
void DiscountView::InitUI(const std::string& text) { discountTxt->SetText(text); }
