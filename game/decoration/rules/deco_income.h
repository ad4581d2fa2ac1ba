// DecoIncome: what finished studios earn while she is away: so much an hour, up to a limit, until she collects it. While a
// finished studio misses a piece, none of them earns.
#pragma once
#include "game/decoration/rules/deco_elements.h"
#include "game/items/rewards/game_reward.h"

enum class ClaimSource { Jar, Banner };

struct DecoEarnings {  // of several studios together
  int studios = 0, hourly = 0, limit = 0;
};

class DecoIncome {
 public:
  void Start(DecoElements& elements, DecoEvents& events);

  void OpenIfDue();  // with the first furnished studio
  bool IsOpen() const;
  bool IsResting() const;  // for a moment after each claim
  bool IsPaused() const;   // a finished studio misses a piece
  int Value() const;
  int Limit() const;
  float Progress() const;  // 0 to 1
  bool IsFull() const { return Limit() > 0 && Value() >= Limit(); }
  std::vector<DecoStudio*> Lacking() const;  // finished studios that miss a piece
  DecoEarnings Promised(const std::function<bool(const DecoStudio&)>& isCounted) const;  // when all is well

  // Pays at once and begins anew; null when there was nothing to pay or it rests.
  Ref<GameReward> Claim(ClaimSource source);
  void BeginStudio(const DecoStudio& studio);  // it has just been finished

  // She is told once that it is full; the dot on the menu stays until she looks.
  bool WasToldFull() const;
  void MarkToldFull();
  bool NeedsDot() const { return hasDot_ && IsOpen() && !IsResting(); }
  void HideDot() { hasDot_ = false; }

 private:
  void AddStudios();
  void CheckPause();
  void KeepPause(bool isPaused);
  void SendStatus(const char* status) const;
  const DecoPassiveIncomeConfig& RowOf(const DecoStudio& studio) const;
  float Earned(const DecoStudio& studio) const;  // not held to its limit
  std::vector<DecoStudio*> Earning() const;

  DecoElements* elements_ = nullptr;
  bool hasDot_ = false;
};
