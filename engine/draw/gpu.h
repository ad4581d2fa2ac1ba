// The graphics processor behind plain values; gpu.cpp is the only file that speaks OpenGL ES.
//
// Without a GPU (a headless run, a machine that can't draw) all of this can still be made and keeps its size;
// drawing does nothing. Colours in textures and targets are multiplied by their alpha. Positions in a target
// grow upward, as everywhere; pictures have their top row first.
#pragma once
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/cover.h"
#include "engine/draw/picture.h"

// One thing on the GPU, freed with its owner.
class GpuObject {
 public:
  enum Kind : char { Nothing, TextureKind, Renderbuffer, Framebuffer, Buffer, VertexArray, Program };
  GpuObject() = default;
  explicit GpuObject(Kind kind);
  GpuObject(Kind kind, unsigned id);
  GpuObject(GpuObject&& other) noexcept { *this = std::move(other); }
  GpuObject& operator=(GpuObject&& other) noexcept;
  ~GpuObject();
  unsigned Id() const;  // 0 once the GPU was closed

 private:
  Kind kind_ = Nothing;
  unsigned id_ = 0;
  int session_ = 0;  // of the GPU, which may be closed and opened again while this lives
};

class Texture {
 public:
  Texture() = default;
  Texture(int width, int height, int layers = 0);  // with layers: an array, read by layer
  // Of colours already multiplied by alpha; smooth at any size.
  explicit Texture(const Picture& picture, bool repeats = false);

  // Rows of `pixels` are `rowWidth` apart.
  void Write(int x, int y, int layer, int width, int height, const void* pixels, int rowWidth);
  // Of a whole picture that was written: what shows nothing is left out when it is drawn.
  void SetCover(::Cover cover) { cover_ = std::move(cover); }
  const ::Cover& Cover() const { return cover_; }
  int Width() const { return width_; }
  int Height() const { return height_; }
  bool IsUpward() const { return isUpward_; }  // a target's colour: its first row is the lowest

 private:
  friend class RenderTarget;
  friend class Shader;
  GpuObject object_;
  int width_ = 0, height_ = 0, layers_ = 0;
  bool isUpward_ = false;
  ::Cover cover_;
};

struct TargetFormat {
  int depthBits = 0;         // 0 (none), 16, 24 or 32
  int samples = 0;           // 4 for smooth edges
  bool isShadowMap = false;  // depth only, read by comparison
};

class RenderTarget {
 public:
  RenderTarget() = default;
  RenderTarget(int width, int height, TargetFormat format = {});
  int Width() const { return texture_.Width(); }
  int Height() const { return texture_.Height(); }
  const Texture& Content() const { return texture_; }  // complete once something else is drawn into
  Picture Read() const;                                // exactly as drawn: colours multiplied by alpha

 private:
  friend struct Gpu;
  Texture texture_;
  GpuObject drawn_, flat_;  // the same framebuffer without multisampling
  GpuObject samples_, depth_;
};

class Shader {
 public:
  Shader() = default;
  // The name is for error messages. Both parts are GLSL ES 3.00 without the version line.
  Shader(std::string_view name, std::string_view vertex, std::string_view fragment);
  explicit operator bool() const { return object_.Id() != 0; }
  void Set(const char* name, int value) const;
  void Set(const char* name, float value) const;
  void Set(const char* name, Vector2 value) const;
  void Set(const char* name, Vector3 value) const;
  void Set(const char* name, Vector4 value) const;
  void Set(const char* name, Color value) const;
  void Set(const char* name, const Matrix4& value) const;
  void Set(const char* name, std::span<const Vector4> values) const;
  void Set(const char* name, const Texture& texture) const;

 private:
  friend struct Gpu;
  struct Uniform {
    std::string name;
    int location, unit;  // of a texture
  };
  const Uniform* Use(const char* name) const;
  GpuObject object_;
  std::vector<Uniform> uniforms_;
};

struct VertexField {
  enum Kind : char { Float, Fraction8, Fraction16, Integer8 } kind;  // a fraction reads as 0 to 1
  int count;
};

// Vertices, whose fields follow one another without gaps, and the triangles between them.
class VertexBuffer {
 public:
  VertexBuffer() = default;
  explicit VertexBuffer(std::initializer_list<VertexField> fields);
  explicit operator bool() const { return array_.Id() != 0; }
  void Write(const void* vertices, std::size_t bytes, std::span<const std::uint32_t> indices);

 private:
  friend struct Gpu;
  GpuObject array_, vertices_, indices_;
};

struct DrawState {
  enum Blend : char { Opaque, Over } blend = Over;
  enum Depth : char { Ignored, Tested, Written } depth = Ignored;
  enum Cull : char { Nothing, Back, Front } cull = Nothing;
  bool isMirrored = false;  // what was the front is seen as the back
};

struct Gpu {
  static bool Start();  // once the window has a context; false without
  static void Stop();
  static bool IsOn();
  static std::string Name();
  struct Facts {  // for reports; empty while it is off
    std::string version, vendor, shaders;
    int largestBuffer = 0;  // bytes that a shader can read as one block
  };
  static Facts Describe();
  static bool DrawsInSoftware();

  // All drawing goes there until the next call; answers the one before, to be set again afterwards.
  static const RenderTarget* DrawInto(const RenderTarget* target);
  // Only there, in its pixels, until the target changes; answers what it was. One without a size stands for all of it.
  static Rect DrawWithin(Rect area);
  static Vector2 DrawnSize();      // of what is drawn into
  static void Clear(Color color);  // written as it is given; clears the depth too
  static void Draw(const Shader& shader, const VertexBuffer& buffer, int first, int count,
                   DrawState state = {});
  static void DrawWhole(const Shader& shader, DrawState state = {});  // over the target; see `wholeVertex`
  static void Show(const RenderTarget& target);                       // copies it to the window
  // Lets a driver that draws in software begin with what it has, while more is prepared.
  static void StartDrawing();
  static void Finish();  // waits until all is drawn
};

// The vertex part of shaders for DrawWhole: gives `place`, 0 to 1 from the lower left.
extern const char* const wholeVertex;
