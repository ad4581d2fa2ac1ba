/*
 * Logs that an argument doesn't have the type asked for; Get answers its default after that.
 */
#include "game/core/basics/arguments.h"

#include "game/core/log/log_util.h"
#include "game/core/log/type_name.h"

void Arguments::ReportUnfit(int index, const std::type_info& given, const std::type_info& wanted) {
  LogUtil::LogError(typeid(Arguments), "Get",
                    Format("argument {0} is {1}, not {2}", index, FullTypeName(given), FullTypeName(wanted)));
}
