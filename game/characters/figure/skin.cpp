/*
 * Cuts the named parts out of both triangle lists of a body and joins what is left into a single
 * part, which takes its other settings from the first one.
 */
#include "game/characters/figure/skin.h"

#include <algorithm>

#include "engine/draw/model_file.h"

void LeaveOutSkin(Model& body, const std::vector<std::string>& pieces) {
  ModelPart skin = body.parts.at(0);
  skin.name = "skin";
  const auto keep = [&](std::vector<std::uint16_t>& triangles, std::uint32_t ModelPart::* first,
                        std::uint32_t ModelPart::* count) {
    std::vector<std::uint16_t> kept;
    for (const ModelPart& part : body.parts) {
      if (std::ranges::find(pieces, part.name) != pieces.end()) continue;
      const auto from = triangles.begin() + part.*first;
      kept.insert(kept.end(), from, from + part.*count);
    }
    triangles = std::move(kept);
    skin.*first = 0;
    skin.*count = std::uint32_t(triangles.size());
  };
  keep(body.indices, &ModelPart::firstIndex, &ModelPart::indexCount);
  keep(body.fewer, &ModelPart::firstFewer, &ModelPart::fewerCount);
  // Replaced last, because both calls above read the ranges of the old parts.
  body.parts = {skin};
}
