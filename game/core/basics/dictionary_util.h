// Maps made from lists.
#pragma once
#include <string>
#include <type_traits>

#include "engine/base/dict.h"

namespace DictionaryUtil {

// From what `keyOf` says of each content to what `valueOf` makes of it. The first content of a key counts.
template <class Contents, class KeyOf, class ValueOf>
auto Create(const Contents& contents, KeyOf keyOf, ValueOf valueOf) {
  Dict<std::decay_t<decltype(keyOf(*contents.begin()))>, std::decay_t<decltype(valueOf(*contents.begin()))>>
      dict;
  for (const auto& content : contents)
    if (const auto& key = keyOf(content); !dict.contains(key)) dict[key] = valueOf(content);
  return dict;
}
template <class Contents, class KeyOf>
auto Create(const Contents& contents, KeyOf keyOf) {
  return Create(contents, keyOf, [](const auto& content) { return content; });
}

}  // namespace DictionaryUtil
