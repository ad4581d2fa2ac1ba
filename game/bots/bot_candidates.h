// BotCandidates: every way to meet a request, as kinds of pieces: a combination, which of its kinds meets which wishes, and
// what all of it can score. The pieces of a kind are collected once and shared, so that the widest request stays quick.
#pragma once
#include <map>
#include <vector>

#include "game/bots/bot_requirements.h"
#include "game/bots/range_value.h"

struct SelectedItem {
  int item = 0, star = 0;  // its place in the wardrobe; star 0 is the first
  int basicScore = 0, bonusScore = 0;
  int FinalScore() const { return basicScore + bonusScore; }
};

struct SelectableCategory {  // pieces of one kind
  int kind = 0;
  std::vector<int> items;
  RangeValue scoreRange;
};

struct MetWishes {              // which kinds meet the wishes
  std::vector<int> categories;  // places of SelectableCategory, each with the pieces that meet all its wishes
  BotKinds kinds = 0;           // the same
  RangeValue scoreRange;        // of all of them together
  int topTier = 0, metCount = 0;  // 0: garments meet some; how many the kinds of that tier meet
  std::string TierId() const;
};

struct SelectableCombination {
  int wishes = 0;                   // the place of its MetWishes
  BotKinds main = 0, optional = 0;  // the other kinds
  RangeValue mainRange, optionalRange;
  RangeValue totalRange;  // without what is optional, and with all of it
};

class BotCandidates {
 public:
  BotCandidates(const BotDataModel& wardrobe, const std::vector<BasicRequirement>& wishes,
                const ExcludeRequirement& exclude, const std::vector<DressTag1>& bonusTags);

  const std::vector<SelectableCombination>& All() const { return combinations_; }  // none: they can't be met
  const MetWishes& WishesOf(const SelectableCombination& combination) const {
    return met_[combination.wishes];
  }
  const SelectableCategory& Category(int place) const { return categories_[place]; }
  const SelectableCategory& AllOf(int kind) const { return categories_[kind]; }

  const BotDataModel& Wardrobe() const { return wardrobe_; }
  SelectedItem Select(int item, int star) const;
  RangeValue ScoreRange(int item) const { return ranges_[item]; }

 private:
  using Wishes = std::uint32_t;                            // one bit each
  using Assignment = std::array<Wishes, botKinds.size()>;  // to the kinds that meet them
  void Collect(const std::vector<BasicRequirement>& wishes, const ExcludeRequirement& exclude);
  void Assign(std::size_t wish, const Assignment& assigned, unsigned combinations);
  void Add(const Assignment& assigned, unsigned combinations);
  int CategoryFor(int kind, Wishes wishes);
  int AddCategory(int kind, std::vector<int> items);
  RangeValue SumOf(BotKinds kinds) const;

  const BotDataModel& wardrobe_;
  std::vector<DressTag1> bonusTags_;
  BotKinds excluded_ = 0;
  std::vector<RangeValue> ranges_;              // by item
  std::vector<Wishes> itemWishes_;              // that each item meets
  std::vector<BotKinds> kindsOfWish_;           // that have something for it
  std::vector<SelectableCategory> categories_;  // whole kinds first, in their order
  std::map<std::pair<int, Wishes>, int> categoryPlaces_;
  std::vector<MetWishes> met_;
  std::vector<SelectableCombination> combinations_;
};
