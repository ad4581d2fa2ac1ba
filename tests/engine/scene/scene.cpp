/*
 * Checks the life of scene objects: when component hooks run, what destruction leaves, how scenes
 * replace one another, and how positions, rectangles and templates behave. Probes write their
 * hooks into one shared string, which Take returns and empties, so a comparison covers what came
 * since the last Take. The tests drive the world by hand: start hooks, updates, scene operations
 * and the final destruction run when called. The world is a single instance, so the fixture clears
 * it after each test.
 */
#include "engine/scene/scene.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"

static std::string life;  // what the hooks of all probes did

class Probe : public Component {
 public:
  std::string text;
  int number = 0;
  Ref<Probe> partner;
  Ref<SceneObject> place;
  std::vector<Ref<Probe>> all;
  Event<> onTap;
  void Say(std::string what) { life += what; }
  COMPONENT(Component, text, number, partner, place, all, onTap)

 protected:
  void Note(const char* hook) { life += Owner()->name + hook + " "; }
  void OnCreated() override { Note(":created"); }
  void OnEnabled() override { Note(":enabled"); }
  void OnStart() override { Note(":start"); }
  void OnUpdate() override { Note(":update"); }
  void OnDisabled() override { Note(":disabled"); }
  void OnDestroyed() override { Note(":destroyed"); }
};
REGISTER_TYPE(Probe)
OPERATIONS(Probe, Say)

class Asking : public Component {
 public:
  COMPONENT(Component)

 protected:
  void OnDisabled() override { life += Owner()->Get<Probe>() ? "found " : "none "; }
};
REGISTER_TYPE(Asking)

class SceneTest : public testing::Test {
 protected:
  SceneTest() { life.clear(); }
  ~SceneTest() override { World::Instance().Clear(); }
  static std::string Take() { return std::exchange(life, {}); }
  World& world = World::Instance();
};

TEST_F(SceneTest, RunsTheHooksOfALife) {
  Ref<SceneObject> parent = SceneObject::Create("p");
  // An inactive parent holds back even the created hook of a component added below it.
  parent->SetActive(false);
  Ref<SceneObject> child = SceneObject::Create("c", parent.Get());
  Ref<Probe> probe = child->Add<Probe>();
  EXPECT_EQ(Take(), "");
  parent->SetActive(true);
  EXPECT_EQ(Take(), "c:created c:enabled ");
  world.RunUpdates();  // an update never comes before the start
  world.RunStartHooks();
  world.RunUpdates();
  probe->SetEnabled(false);
  probe->SetEnabled(true);
  // Start runs once in a life; enabling again does not bring it back.
  world.RunStartHooks();
  EXPECT_EQ(Take(), "c:start c:update c:disabled c:enabled ");
  parent->Destroy();
  EXPECT_TRUE(probe);  // until the end of the frame
  EXPECT_EQ(parent->Get<Probe>(), nullptr);
  world.RunUpdates();
  world.FinishDestroyed();
  EXPECT_EQ(Take(), "c:disabled c:destroyed ");
  EXPECT_FALSE(probe);
  EXPECT_FALSE(child);
}

TEST_F(SceneTest, ALastHookMayAskForWhatHasGoneBeforeIt) {
  const Ref<SceneObject> object = SceneObject::Create("o");
  object->Add<Probe>();
  object->Add<Asking>();
  object->Destroy();
  // Drops the hooks of the start. Both components then go in the order they were added, so the
  // probe is gone when Asking's turn comes.
  Take();
  world.FinishDestroyed();
  EXPECT_EQ(Take(), "o:disabled o:destroyed none ");
}

TEST_F(SceneTest, WhatIsDestroyedStaysSoWhereverItGoes) {
  Ref<SceneObject> parent = SceneObject::Create("p"), other = SceneObject::Create("q");
  Ref<SceneObject> child = SceneObject::Create("c", parent.Get());
  parent->Destroy();
  // Moving it after the call does not save it: the child goes with the rest, and its new parent is
  // left without it.
  child->SetParent(other.Get());
  world.FinishDestroyed();
  EXPECT_FALSE(child);
  EXPECT_TRUE(other->Children().empty());
}

// Leaves something behind, or moves away, in its last hook.
class Leaver : public Component {
 public:
  Ref<SceneObject> refuge;
  COMPONENT(Component)

 protected:
  void OnDisabled() override {
    // Runs while the world is finishing the destruction, so it changes the tree that is being
    // taken down: it either moves its object out or adds a new one under a parent that is going.
    if (refuge)
      Owner()->SetParent(refuge.Get());
    else
      SceneObject::Create("smoke", Owner()->Parent())->Add<Probe>();
  }
};
REGISTER_TYPE(Leaver)

TEST_F(SceneTest, LastHooksLeaveNothingThatDangles) {
  Ref<SceneObject> parent = SceneObject::Create("p"), other = SceneObject::Create("q");
  SceneObject::Create("a", parent.Get())->Add<Leaver>();
  SceneObject::Create("b", parent.Get())->Add<Leaver>()->refuge = other;
  parent->Destroy();
  world.FinishDestroyed();
  EXPECT_TRUE(other->Children().empty());
  // Smoke was made during the destruction and is destroyed in the same call; the start hooks and
  // updates below find nothing left of it.
  EXPECT_TRUE(Take().ends_with("smoke:disabled smoke:destroyed "));
  world.RunStartHooks();
  world.RunUpdates();
  EXPECT_EQ(Take(), "");
}

TEST_F(SceneTest, DestroyedComesToComponentsThatNeverWereActive) {
  Ref<SceneObject> object = SceneObject::Create("o");
  object->SetActive(false);
  object->Add<Probe>();
  // Without a created hook before it, the destroyed hook still comes, and a disabled one does not.
  object->Destroy();
  world.FinishDestroyed();
  EXPECT_EQ(Take(), "o:destroyed ");
}

TEST_F(SceneTest, OneSceneReplacesTheOtherInOneStep) {
  GameFolders().readOnly = testing::TempDir() + "scenes-" + std::to_string(getpid());
  for (const std::string name : {"Old", "New"})
    Files::Write(
        GameFolders().readOnly + "/templates/scenes/" + name + ".xml",
        Format("<Scene><Probe name='{0}1'><Probe name='{0}2'/></Probe><Probe name='{0}3'/></Scene>", name));
  Scenes::OnUnloaded().Add([&](const std::string& name) { life += "-" + name + " "; });
  Scenes::OnLoaded().Add([&](const std::string& name) { life += "+" + name + " "; });
  Scenes::Load("Old");
  world.RunSceneOperations();
  // It leaves the old scene, which is why its hooks are missing from the list below.
  Scenes::FindObject("Old3")->SurviveSceneChanges();
  Take();

  const Ref<SceneOperation> operation = Scenes::Load("New");
  operation->onDone.Add([&] { life += "done " + Scenes::Active()->name; });
  EXPECT_TRUE(Take().empty());  // not inside the call
  EXPECT_LT(operation->Progress(), 1);
  world.RunSceneOperations();
  // The old scene goes entirely before the first object of the new one is created, and Active
  // already names the new one when onDone runs.
  EXPECT_EQ(Take(),
            "Old1:disabled Old1:destroyed Old2:disabled Old2:destroyed -Old "
            "New1:created New1:enabled New2:created New2:enabled New3:created New3:enabled +New done New");
  EXPECT_EQ(operation->Progress(), 1);
  EXPECT_TRUE(Scenes::FindObject("Old3"));
  Scenes::Load("Missing");  // an empty scene, and an error in the log
  world.RunSceneOperations();
  EXPECT_EQ(Scenes::Active()->name, "Missing");
  Files::DeleteFolder(GameFolders().readOnly);
  // Drops loaded templates, so that none outlives the deleted folder into another test.
  Template::Forget();
  GameFolders() = {};
}

TEST_F(SceneTest, MovesKeepWhatTheyPromise) {
  Ref<SceneObject> parent = SceneObject::Create("p"), child = SceneObject::Create("c");
  parent->SetLocalPosition({10, 0, 0});
  parent->SetLocalRotation(Quaternion::Euler({0, 90, 0}));
  parent->SetLocalScale({2, 2, 2});
  child->SetPosition({3, 4, 5});
  // The parent is moved, turned and doubled, so the child's local values must change for its place
  // to stay.
  child->SetParent(parent.Get(), Reparent::KeepWorld);
  EXPECT_NEAR(Length(child->Position() - Vector3(3, 4, 5)), 0, 1e-4);
  EXPECT_THROW(parent->SetParent(child.Get()), std::logic_error);
  child->SetParent(nullptr, Reparent::Reset);
  EXPECT_EQ(child->Position(), Vector3());
}

TEST_F(SceneTest, RectanglesFollowTheirAnchorsAtOnce) {
  Ref<Template> t = Template::Parse("t", R"(
    <Object name="screen" size="800, 1600">
      <Object name="bar" anchor="acrossTop" height="100" margin="20, 0, 20, 0">
        <Object name="close" anchor="right" size="50, 50" offset="-10, 0"/>
      </Object>
    </Object>)");
  EXPECT_TRUE(t->errors.empty()) << t->errors[0];
  Ref<SceneObject> screen = Instantiate(t->Roots()[0].Get(), nullptr);
  RectTransform* bar = screen->Find("bar")->Rect();
  RectTransform* close = screen->Find("close")->Rect();
  // The bar is 800 wide less 20 on both sides. The screen's middle is at 0, so the bar's right end
  // is at 380; 10 inwards and 50 wide puts close at 320.
  EXPECT_EQ(bar->Size(), (Vector2{760, 100}));
  EXPECT_EQ(bar->WorldBounds(), (Rect{-380, 700, 760, 100}));
  EXPECT_EQ(close->WorldBounds(), (Rect{320, 725, 50, 50}));
  screen->Rect()->SetSize({400, 1600});
  EXPECT_EQ(close->WorldBounds(), (Rect{120, 725, 50, 50}));
  close->Owner()->SetPosition({0, 0, 0});
  // Its position is the middle of its right edge, so the rectangle reaches 50 to the left and 25
  // up and down.
  EXPECT_EQ(close->WorldBounds(), (Rect{-50, -25, 50, 50}));
}

TEST_F(SceneTest, CopiesPointIntoThemselves) {
  Ref<Template> t = Template::Parse("t", R"(
    <Probe name="a" layer="UI" text="hello" number="7" all="b, , a" onTap="b.Say:tapped">
      <Probe name="partner" active="false"/>
      <Probe name="b" partner="a" place="partner"/>
    </Probe>)");
  EXPECT_TRUE(t->errors.empty()) << t->errors[0];
  Ref<Probe> a = Instantiate(t->Roots()[0]->Get<Probe>(), nullptr);
  Ref<Probe> b = a->Owner()->Find("b")->Get<Probe>();
  EXPECT_EQ(a->text, "hello");
  EXPECT_EQ(b->Owner()->layer, 5);
  // The child named partner fills the field of that name, as no attribute does.
  EXPECT_EQ(a->partner->Owner()->Parent(), a->Owner());
  EXPECT_EQ(b->partner, a);
  EXPECT_EQ(b->place.Get(), a->partner->Owner());
  // The empty entry keeps its place as an empty reference.
  EXPECT_TRUE(a->all.size() == 3 && a->all[0] == b && !a->all[1] && a->all[2] == a);
  a->number = 8;
  Ref<Probe> copy = Instantiate(a.Get(), nullptr);
  EXPECT_EQ(copy->number, 8);
  Take();
  copy->onTap();
  EXPECT_EQ(Take(), "tapped");
  // The copy's event calls the copy's own b. Once that is gone the tap does nothing, although the
  // first b still lives.
  copy->Owner()->Find("b")->Destroy();
  world.FinishDestroyed();
  Take();
  copy->onTap();  // its target is gone
  EXPECT_EQ(Take(), "");
}

TEST_F(SceneTest, TemplatesNameTheLineOfAMistakeAndStandAllTheSame) {
  Ref<Template> t = Template::Parse("ui/X",
                                    "<Probe name='a' number='x' wrong='1'>\n <Nothing/>\n <Probe partner='c' "
                                    "onTap='Fly' size='1'/>\n</Probe>");
  // Two mistakes on the first line, one on the second and three on the third; reading goes on
  // after each, and the unknown tag still becomes an object.
  ASSERT_EQ(t->errors.size(), 6u);
  EXPECT_TRUE(t->errors[0].starts_with("ui/X.xml:1: number: ")) << t->errors[0];
  EXPECT_EQ(t->errors[2], "ui/X.xml:2: there is neither a component Nothing nor a template parts/Nothing");
  EXPECT_EQ(t->errors[4], "ui/X.xml:3: partner: there is no object c");
  EXPECT_EQ(t->Roots()[0]->Children().size(), 2u);
  EXPECT_EQ(Template::Parse("y", "<a>\n<b>")->errors.size(), 1u);
}

TEST_F(SceneTest, ATemplateCantBeAPartOfItself) {
  GameFolders().readOnly = testing::TempDir() + "scenes-" + std::to_string(getpid());
  Files::Write(GameFolders().readOnly + "/templates/parts/Snake.xml", "<Object>\n<Snake/></Object>");
  const Template* snake = Template::Load("parts/Snake");
  ASSERT_EQ(snake->errors.size(), 1u);
  EXPECT_TRUE(snake->errors[0].starts_with("parts/Snake.xml:2: ")) << snake->errors[0];
  Files::DeleteFolder(GameFolders().readOnly);
  GameFolders() = {};
  Template::Forget();
}
