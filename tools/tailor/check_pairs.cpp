#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <map>
#include <thread>

#include "tools/tailor/check.h"
#include "tools/tailor/table/description.h"

namespace {

using Faults = std::map<std::string, int>;  // by "OUTER INNER", in pixels
constexpr int seen = 40;                    // that a player would notice

bool GoTogether(const std::string& inner, const std::string& outer) {
  const bool isBelow = inner == "Skirt" || inner == "Pants";
  return outer == "Coat" ? isBelow || inner == "Shirt" || inner == "Dress" : outer == "Shirt" && isBelow;
}

struct Pair {
  size_t inner, outer;
};

// Each core draws its share in a process of its own, since there is one GPU in each; they tell what they find by a pipe.
std::vector<int> WorstOf(const Workplace& place, const Model& body, const std::vector<TriedPiece>& pieces,
                         const std::vector<Pair>& pairs) {
  struct Found {
    size_t pair;
    int pixels;
  };
  int ends[2];
  if (pipe(ends) != 0) throw std::runtime_error("no pipe");
  const size_t workers = std::max(1u, std::thread::hardware_concurrency());
  for (size_t worker = 0; worker < workers; ++worker) {
    if (fork() != 0) continue;
    Painter painter(triedWidth, triedHeight, place.built + "/textures");
    for (size_t i = worker; i < pairs.size(); i += workers) {
      const auto& [inner, outer] = pairs[i];
      const Found found{i, std::ranges::max(FaultsOf(painter, body, {&pieces[inner], &pieces[outer]}))};
      if (write(ends[1], &found, sizeof found) != sizeof found) _exit(1);
    }
    _exit(0);
  }
  close(ends[1]);
  std::vector<int> worst(pairs.size(), -1);
  for (Found found{}; read(ends[0], &found, sizeof found) == sizeof found;) worst[found.pair] = found.pixels;
  close(ends[0]);
  while (wait(nullptr) > 0) {
  }
  if (std::ranges::find(worst, -1) != worst.end()) throw std::runtime_error("not all pairs could be drawn");
  return worst;
}

Faults ReadKnown(const std::string& file) {
  Faults known;
  std::ifstream lines(file);
  int pixels = 0;
  for (std::string outer, inner; lines >> pixels >> outer >> inner;) known[outer + " " + inner] = pixels;
  return known;
}

void WriteKnown(const std::string& file, const Faults& known) {
  std::vector<std::pair<int, std::string>> worstFirst;
  for (const auto& [pair, pixels] : known) worstFirst.emplace_back(-pixels, pair);
  std::ranges::sort(worstFirst);
  std::ofstream lines(file);
  for (const auto& [pixels, pair] : worstFirst) lines << -pixels << ' ' << pair << '\n';
}

}  // namespace

bool CheckPairs(const Workplace& place, const std::vector<std::string>& names) {
  const Model body = ReadModel(place.built + "/models/Body.model");
  const std::vector<Description> all = ReadDescriptions(place.content + "/garments");
  std::vector<TriedPiece> pieces(all.size());
  Parallel(all.size(), [&](size_t i) { pieces[i] = PieceToTry(place, all[i].id, body); });
  std::vector<Pair> pairs;
  for (size_t outer = 0; outer < all.size(); ++outer)
    for (size_t inner = 0; inner < all.size(); ++inner)
      if (GoTogether(all[inner].Category(), all[outer].Category()) &&
          (IsNamed(all[inner].id, names) || IsNamed(all[outer].id, names)))
        pairs.push_back({inner, outer});

  const std::string file = place.project + "/tools/tailor/known_pairs.txt";
  Faults known = ReadKnown(file), fresh;
  const std::vector<int> worst = WorstOf(place, body, pieces, pairs);
  for (size_t i = 0; i < pairs.size(); ++i) {
    const std::string pair = all[pairs[i].outer].id + " " + all[pairs[i].inner].id;
    const auto entry = known.find(pair);
    if (worst[i] < seen) {
      if (entry != known.end()) known.erase(entry);
    } else if (entry == known.end() || worst[i] > entry->second + seen) {
      fresh[pair] = worst[i];
    } else {
      entry->second = std::min(entry->second, worst[i]);
    }
  }
  for (const auto& [pair, pixels] : fresh) std::printf("%d %s\n", pixels, pair.c_str());
  std::printf("%zu pairs tried, %zu new faults, %zu known\n", pairs.size(), fresh.size(), known.size());
  if (names.empty()) WriteKnown(file, known);
  return fresh.empty();
}
