// Ways in which game code awaits. Compilers have destroyed values twice, or never, in many of them, so each
// runs to its end, and is then destroyed at each of its pauses.
#include <array>
#include <map>

#include "engine/base/task_group.h"
#include "tests/engine/base/task_frames.h"

struct Value {  // knows whether it is alive, and how many of its kind are
  static inline int alive = 0;
  std::string text;
  // Points to the object itself while it lives and is null afterwards. A value moved by copying
  // its bytes would still point to its old place.
  const Value* self = this;

  // The long text does not fit the small buffer inside common strings, so each value also owns
  // heap memory.
  Value(const char* name = "") : text(std::string(name) + " with a text that is not short") { ++alive; }
  // Copies the text alone; self takes its initialiser and so points to the new object. Going
  // through Alive() checks the source as well.
  Value(const Value& other) : text(other.Alive().text) { ++alive; }
  Value(Value&& other) noexcept : text(std::move(other.Alive().text)) { ++alive; }
  Value& operator=(const Value& other) {
    text = other.text;
    return *this;
  }
  // A second destruction finds self null and fails the check, and the count ends too low; a missed
  // one leaves it too high.
  ~Value() {
    Alive().self = nullptr;
    --alive;
  }
  Value& Alive() const {
    EXPECT_EQ(self, this);
    return const_cast<Value&>(*this);
  }
  // Compares with a temporary that gets the same ending. It is counted too, but gone when the
  // expression ends.
  bool Is(const char* name) const { return Alive().text == Value(name).text; }
};

template <class T>
static Task<T> Later(T value) {
  co_await Frames();
  co_return value;
}
// Not a coroutine: the temporary is moved into the flow of Later, so nothing here has to outlive
// the return.
static Task<Value> Make(const char* name) { return Later(Value(name)); }
// The flow stores the references alone. Temporaries last until the end of the expression that
// awaits, so a task kept for later would compare destroyed values.
static Task<bool> Same(const Value& a, const Value& b) {  // by reference: awaited in the same expression
  co_await Frames();
  co_return a.text == b.text;
}
static Task<int> Fail(Value) {
  co_await Frames();
  throw std::runtime_error("failed");
}
// From depth 3 four of these flows are nested before Fail throws, and each has a parameter and a
// local to destroy as the error passes through.
static Task<int> CountDown(int depth, Value value) {
  const Value local("local");
  if (depth == 0) co_return co_await Fail(value);
  const int below = co_await CountDown(depth - 1, value);
  co_return below + local.Is("local");
}
// Peels off one argument per flow. Three values give 1 + 1 + 1, the last being whether the final
// one is "a".
template <class First, class... Rest>
static Task<int> Count(First first, Rest... rest) {
  co_await Frames();
  if constexpr (sizeof...(rest) > 0) co_return 1 + co_await Count(rest...);
  co_return first.Is("a");
}
// Adds the number of names to the numbers, so the default map shows up in the sum as 1.
static Task<int> Sum(std::vector<int> numbers, std::map<std::string, Value> named = {{"x", "default"}}) {
  co_await Frames();
  int sum = static_cast<int>(named.size());
  for (const int number : numbers) sum += number;
  co_return sum;
}

struct Options {
  Value title = "untitled";
  std::vector<std::string> buttons;
  std::function<void()> closed;
};
static Task<std::size_t> Show(Options options) {
  co_await Frames();
  if (options.closed) options.closed();
  // 100 marks a damaged title and cannot be taken for the few buttons of the test.
  co_return options.title.Is("untitled") ? options.buttons.size() : 100;
}

struct Shape {
  Value name = "shape";
  virtual ~Shape() = default;
  virtual Task<int> Draw(Value color) {
    co_await Frames();
    co_return name.Is("shape") && color.Is("red");
  }
  // Copies just the Shape part, so the copy of a Circle draws as a plain Shape.
  Task<Shape> Copy() const { return Later(*this); }
};
struct Circle : Shape {
  Task<int> Draw(Value color) override {
    // Passes a copy on and uses its own color after the pause: 1 from the base and 10 from here
    // make 11.
    const int drawn = co_await Shape::Draw(color);
    co_return drawn + 10 * color.Is("red");
  }
};
// 64 is more than plain new usually guarantees, so the memory of a flow with such a local has to
// be aligned specially.
struct alignas(64) Wide {
  float numbers[16] = {};
};

static Routine Step(Value value, int& steps) {
  const Value local("local");
  co_await Frames();
  steps += value.Is("step") && local.Is("local");
}
// Adds 12 in all: 1 for each of the two steps and 10 for the task.
static Routine Steps(int& steps) {
  const Value local("local");
  for (int i = 0; i < 2; ++i) co_await Step("step", steps);
  steps += (co_await Make("task")).Is("task") * 10;
}

struct Pattern {
  const char* name;
  // Makes a fresh flow at every call, which lets the test start a pattern once per pause.
  std::function<Task<>()> run;
};
static const Pattern patterns[] = {
    {"in conditions",
     [](this auto) -> Task<> {
       int i = 0;
       // Raises i to 1; the while loop then takes it to 3 and the do loop to 5.
       if (co_await Same("a", "a") && !co_await Same("a", "b")) ++i;
       while (co_await Later(i) < 3) ++i;
       do ++i;
       while (co_await Later(i) < 5);
       EXPECT_EQ(i, 5);
     }},
    {"in all parts of a for loop",
     [](this auto) -> Task<> {
       int sum = 0;
       for (int i = co_await Later(1); i < co_await Later(3); i += co_await Later(1)) sum += i;
       EXPECT_EQ(sum, 3);
     }},
    {"in the branches of a choice",
     [](this auto) -> Task<> {
       for (const bool first : {true, false}) {
         // One branch awaits and the other does not, so which temporaries need destroying is known
         // only at run time.
         const Value one = first ? co_await Make("x") : Value("y");
         const Value other = co_await Later(first) ? Value("x") : co_await Make("y");
         EXPECT_TRUE(one.Is(first ? "x" : "y") && other.Is(first ? "x" : "y"));
         const std::string text = first ? co_await Later(std::string("z")) : "literal";
         EXPECT_EQ(text, first ? "z" : "literal");
       }
     }},
    {"after a short cut, beside temporaries",
     [](this auto) -> Task<> {
       int count = 0;
       // Round 0 skips the first await and compares "a" with "b"; round 1 compares equal values
       // and counts. Temporaries on the skipped side were never made and must not be destroyed.
       for (int i = 0; i < 2; ++i)
         if ((i && co_await Same("a", Value("a"))) || (!i && co_await Same(Value("a"), "b"))) ++count;
       EXPECT_EQ(count, 1);
     }},
    {"in a switch",
     [](this auto) -> Task<> {
       int sum = 0;
       for (int i = 0; i < 2; ++i) switch (co_await Later(i)) {
           case 0: {
             // Lives across the pause and must be destroyed by the break, while the default case
             // never makes it.
             const Value value("case");
             sum += co_await Later(10);
             EXPECT_TRUE(value.Is("case"));
             break;
           }
           default:
             sum += co_await Later(100);
         }
       EXPECT_EQ(sum, 110);
     }},
    {"over a list that was awaited, with an early end",
     [](this auto) -> Task<> {
       int count = 0;
       // The loop keeps the awaited list alive through the pauses in its body. It breaks at the
       // third element with count at 2, and the two equal pairs below make it 4.
       for (const Value& value : co_await Later(std::vector<Value>(3, "element"))) {
         if (count == 2) break;
         count += co_await Later(1);
         EXPECT_TRUE(value.Is("element"));
       }
       std::map<std::string, Value> named{{"a", "a"}, {"b", "b"}};
       for (const auto& [name, value] : named) count += co_await Same(value, name.c_str());
       EXPECT_EQ(count, 4);
     }},
    {"among arguments and operators",
     [](this auto) -> Task<> {
       const auto both = [](const Value& a, const Value& b, int n) { return a.Is("a") && b.Is("b") ? n : 0; };
       // Whichever argument is ready first has to survive the pauses of the others.
       EXPECT_EQ(both(co_await Make("a"), co_await Make("b"), co_await Later(7)), 7);
       EXPECT_EQ(static_cast<float>(co_await Later(3)) / co_await Later(2), 1.5f);
       std::string text = "a" + co_await Later(std::string("b")) + std::to_string(co_await Later(4));
       text += co_await Later(std::string("c"));
       EXPECT_EQ(text, "ab4c");
     }},
    {"into records, lists and arrays",
     [](this auto) -> Task<> {
       const Options options{.title = co_await Make("t"), .buttons = {co_await Later(std::string("ok"))}};
       // If the flow is destroyed while one element is awaited, those already made must be
       // destroyed once, although the list does not exist yet.
       const std::vector<Value> list{co_await Make("a"), co_await Make("b")};
       const std::array<Value, 2> array{co_await Make("c"), co_await Make("d")};
       std::map<std::string, Value> named;
       named["e"] = co_await Make("e");
       EXPECT_TRUE(options.title.Is("t") && list[1].Is("b") && array[1].Is("d") && named["e"].Is("e"));
       const auto shared = std::make_shared<Value>(co_await Make("f"));
       EXPECT_TRUE(shared->Is("f"));
     }},
    {"with braced arguments",
     [](this auto) -> Task<> {
       // 1 + 2 + 3 and the one default name give 7; below, 1 and two names give 3.
       EXPECT_EQ(co_await Sum({1, 2, 3}), 7);
       EXPECT_EQ(co_await Sum({co_await Later(1)}, {{"a", "a"}, {"b", co_await Make("b")}}), 3);
       bool closed = false;
       EXPECT_EQ(co_await Show({.buttons = {"yes", "no"}, .closed = [&] { closed = true; }}), 2u);
       EXPECT_TRUE(closed);
     }},
    {"values that can only be moved",
     [](this auto) -> Task<> {
       // A unique_ptr cannot be copied, so argument, result and await all have to pass it on by
       // moving.
       auto value = co_await Later(std::make_unique<Value>("only"));
       value = co_await Later(std::move(value));
       EXPECT_TRUE(value->Is("only"));
     }},
    {"results that convert, unpack or are ignored",
     [](this auto) -> Task<> {
       const auto [value, number] = co_await Later(std::pair<Value, int>("p", 2));
       EXPECT_TRUE(value.Is("p") && number == 2);
       if (const auto found = co_await Later(std::optional<Value>("f"))) EXPECT_TRUE(found->Is("f"));
       // The reference extends the life of the awaited value, which must last through the pause on
       // the next line.
       const Value& kept = co_await Make("kept");
       co_await Make("ignored");
       EXPECT_TRUE(kept.Is("kept"));
     }},
    {"errors through several flows, caught, and again",
     [](this auto) -> Task<> {
       int caught = 0;
       for (int i = 0; i < 2; ++i) {
         try {
           const Value local("local");
           co_await CountDown(3, "argument");
         } catch (const std::runtime_error&) {
           ++caught;
         }
         // The language forbids co_await inside a catch handler, so the pause comes after it. The
         // second round shows that a flow can go on after an error and meet another.
         co_await Frames();
       }
       EXPECT_EQ(caught, 2);
     }},
    {"errors thrown beside awaited temporaries",
     [](this auto) -> Task<> {
       // Throws while both awaited values are still temporaries of the same expression, so
       // unwinding has to destroy them.
       const auto fail = [](const Value&, const Value&) -> int { throw 3; };
       int caught = 0;
       try {
         caught = fail(co_await Make("a"), co_await Make("b"));
       } catch (const int error) {
         caught = error;
       }
       EXPECT_EQ(caught, 3);
     }},
    {"virtual members, of temporaries too",
     [](this auto) -> Task<> {
       Circle circle;
       Shape& shape = circle;
       EXPECT_EQ(co_await shape.Draw("red"), 11);
       // Each temporary must last until the whole expression ends, because the flow of Draw uses
       // its shape after a pause. The result is 1, not 11, since Copy leaves the Circle part
       // behind.
       EXPECT_EQ(co_await (co_await (co_await shape.Copy()).Copy()).Draw("red"), 1);
     }},
    {"functions with any arguments",
     [](this auto) -> Task<> { EXPECT_EQ(co_await Count(Value("a"), Value("a"), Value("a")), 3); }},
    {"lambdas that own what they captured",
     [](this auto) -> Task<> {
       int done = 0;
       {
         const Value value("captured");
         // Both value and the lambda are gone before the flow ends, so it lives on its own copy.
         // It needs two frames, and the outer flow waits three before it looks.
         const auto flow = [value, &done](this auto) -> Task<> {
           co_await Frames(2);
           done += value.Is("captured");
         };
         flow().Forget();
       }
       co_await Frames(3);
       EXPECT_EQ(done, 1);
     }},
    {"aligned locals",
     [](this auto) -> Task<> {
       Wide wide;
       co_await Frames();
       wide.numbers[0] = 1;
       EXPECT_EQ(reinterpret_cast<std::uintptr_t>(&wide) % alignof(Wide), 0u);
     }},
    {"one task awaited by several flows, and again",
     [](this auto) -> Task<> {
       const Task<Value> task = Make("shared");
       const auto use = [](this auto, Task<Value> shared) -> Task<Value> { co_return co_await shared; };
       // Several flows read one result, and the task is awaited again afterwards, so awaiting must
       // leave the value in place.
       const std::vector<Value> all = co_await WhenAll(std::vector<Task<Value>>{use(task), use(task), task});
       EXPECT_TRUE(all[0].Is("shared") && all[2].Is("shared") && (co_await task).Is("shared"));
     }},
    {"routines inside one another, on a host of the flow's own",
     [](this auto) -> Task<> {
       // Declared before the host, so it is still there when a destroyed flow takes down the host
       // and the routines that refer to it. Two runs of Steps add 12 each.
       int steps = 0;
       const Ref<TestHost> host = MakeRef<TestHost>();
       host->routines.Start(Steps(steps));
       co_await host->routines.Start(Steps(steps));
       EXPECT_EQ(steps, 24);
     }},
};

struct TaskPatterns : TaskFrames {};

TEST_F(TaskPatterns, EndWellAndCanBeDestroyedAtEachPause) {
  for (const Pattern& pattern : patterns) {
    SCOPED_TRACE(pattern.name);
    int frames = 0;
    {
      const Task<> task = pattern.run();
      // The limit of 100 turns a flow that never ends into a failure instead of a hang.
      for (; !task.IsDone() && frames < 100; ++frames) RunFrame();
      EXPECT_EQ(task.Status(), TaskStatus::Succeeded);
    }
    EXPECT_EQ(Value::alive, 0);
    // Stays below the frames of the full run, so the flow is still waiting when it is shut down;
    // pause 0 ends it right after its start.
    for (int pause = 0; pause < frames; ++pause) {
      pattern.run().Forget();
      RunFrames(pause);
      ShutDownTasks();
      // Stops at the first wrong count, because alive is shared and would spoil all later checks.
      ASSERT_EQ(Value::alive, 0) << "after " << pause << " frames";
    }
  }
  EXPECT_TRUE(exceptions.empty());
}
