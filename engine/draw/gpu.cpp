/*
 * Wraps OpenGL ES in objects for textures, render targets, shaders and vertex buffers, which do
 * nothing on the GPU while it is off. One static state holds the session number, the bound
 * framebuffer and the current program. An object remembers its session, so after a restart its old
 * name reads as 0 and is neither used nor deleted. A frame goes through DrawInto, Clear,
 * Shader::Set and Draw, then Show. Leaving a target with DrawInto mixes its samples into its
 * texture, so this must happen before the texture is read.
 */
#include "engine/draw/gpu.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/base/log.h"

struct GpuState {
  bool isOn = false, isSoftware = false;
  int session = 0;
  const RenderTarget* target = nullptr;  // only given back: it may be gone by then
  // Copies of names and size, so that Bind and Resolve don't need the RenderTarget itself.
  struct {
    unsigned drawn = 0, flat = 0;
    int width = 0, height = 0;
  } bound;    // what all drawing goes to
  Rect area;  // of it; without a size: all
  // `program` is the last one handed to glUseProgram, which lets Shader::Use skip needless calls.
  unsigned program = 0, emptyArray = 0;
  std::unique_ptr<Shader> show;
};
static GpuState& State() {
  static GpuState state;
  return state;
}

// Needs no vertex data: the numbers 0 to 3 give the corners (0,0), (1,0), (0,1) and (1,1), a strip
// over the whole viewport.
const char* const wholeVertex = R"(out vec2 place;
void main() {
  place = vec2(gl_VertexID & 1, gl_VertexID >> 1);
  gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
})";

// ---- Objects

GpuObject::GpuObject(Kind kind) : kind_(kind), session_(State().session) {
  // Programs are not made here: Shader creates one itself and passes its name to the other
  // constructor.
  if (!State().isOn) return;
  if (kind == TextureKind) glGenTextures(1, &id_);
  if (kind == Renderbuffer) glGenRenderbuffers(1, &id_);
  if (kind == Framebuffer) glGenFramebuffers(1, &id_);
  if (kind == Buffer) glGenBuffers(1, &id_);
  if (kind == VertexArray) glGenVertexArrays(1, &id_);
}

GpuObject::GpuObject(Kind kind, unsigned id) : kind_(kind), id_(id), session_(State().session) {}

unsigned GpuObject::Id() const { return session_ == State().session ? id_ : 0; }

// The old object moves into `other`, whose destructor frees it.
GpuObject& GpuObject::operator=(GpuObject&& other) noexcept {
  std::swap(kind_, other.kind_);
  std::swap(id_, other.id_);
  std::swap(session_, other.session_);
  return *this;
}

GpuObject::~GpuObject() {
  // A name from an earlier session may belong to something else by now, so it is dropped without a
  // delete.
  if (!id_ || !State().isOn || session_ != State().session) return;
  if (kind_ == TextureKind) glDeleteTextures(1, &id_);
  if (kind_ == Renderbuffer) glDeleteRenderbuffers(1, &id_);
  if (kind_ == Framebuffer) glDeleteFramebuffers(1, &id_);
  if (kind_ == Buffer) glDeleteBuffers(1, &id_);
  if (kind_ == VertexArray) glDeleteVertexArrays(1, &id_);
  if (kind_ == Program) glDeleteProgram(id_);
}

// ---- Textures

Texture::Texture(int width, int height, int layers)
    : object_(GpuObject::TextureKind), width_(width), height_(height), layers_(layers) {
  if (!object_.Id()) return;
  // 0 layers mean a plain texture, not an array; Write and Shader::Set choose by the same rule.
  const GLenum kind = layers ? GL_TEXTURE_2D_ARRAY : GL_TEXTURE_2D;
  glBindTexture(kind, object_.Id());
  if (layers)
    glTexStorage3D(kind, 1, GL_RGBA8, width, height, layers);
  else
    glTexStorage2D(kind, 1, GL_RGBA8, width, height);
  // By default OpenGL shrinks with the nearest texel; for enlarging, linear is the default
  // already.
  glTexParameteri(kind, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(kind, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(kind, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

Texture::Texture(const Picture& picture, bool repeats)
    : object_(GpuObject::TextureKind), width_(picture.width), height_(picture.height) {
  if (!object_.Id() || picture.pixels.empty()) return;
  glBindTexture(GL_TEXTURE_2D, object_.Id());
  const auto write = [](int level, const Picture& smaller) {
    glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, smaller.width, smaller.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 smaller.pixels.data());
  };
  write(0, picture);
  SetCover(FindCover(picture.pixels.data(), width_, height_));
  // The driver would draw each level, which takes much longer.
  Picture smaller;
  // Goes down to a longer side of one pixel: 300 wide gives levels 1 to 8, as 300 >> 8 is 1. With
  // a level missing, the texture would be incomplete and read as black.
  for (int level = 1; std::max(width_, height_) >> level > 0; ++level) {
    smaller = Half(level == 1 ? picture : smaller);
    write(level, smaller);
  }
  // To mix two levels for each pixel costs software a tenth of a frame, and nobody sees it.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                  State().isSoftware ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR);
  for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D, wrap, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}

void Texture::Write(int x, int y, int layer, int width, int height, const void* pixels, int rowWidth) {
  if (!object_.Id()) return;
  const GLenum kind = layers_ ? GL_TEXTURE_2D_ARRAY : GL_TEXTURE_2D;
  glBindTexture(kind, object_.Id());
  // `rowWidth` is the width in pixels of the picture that `pixels` points into, so a part of it
  // can be written; 0 means rows as long as `width`. It is reset below because the other uploads
  // expect that.
  glPixelStorei(GL_UNPACK_ROW_LENGTH, rowWidth);
  if (layers_)
    glTexSubImage3D(kind, 0, x, y, layer, width, height, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  else
    glTexSubImage2D(kind, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

// ---- Render targets

static void Bind() {
  // Framebuffer 0 is the window; its viewport is left for Show to set. Each call also ends the
  // area set by DrawWithin.
  const auto& bound = State().bound;
  glBindFramebuffer(GL_FRAMEBUFFER, bound.drawn);
  if (bound.drawn) glViewport(0, 0, bound.width, bound.height);
  glDisable(GL_SCISSOR_TEST);
  State().area = {};
}

// Mixes the samples of each pixel, for reading.
static void Resolve(unsigned drawn, unsigned flat, int width, int height) {
  // Without `flat` the drawing went straight into the texture. Otherwise this leaves other
  // framebuffers bound, so callers bind again afterwards.
  if (!flat) return;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, drawn);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, flat);
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

static GLenum DepthFormat(int bits) {
  if (State().isSoftware) return GL_DEPTH_COMPONENT32F;  // as it reckons: others are converted for each pixel
  return bits == 16 ? GL_DEPTH_COMPONENT16 : bits == 32 ? GL_DEPTH_COMPONENT32F : GL_DEPTH_COMPONENT24;
}

RenderTarget::RenderTarget(int width, int height, TargetFormat format) {
  // Set even without a GPU, so that Read still returns a picture of the right size.
  texture_.width_ = width;
  texture_.height_ = height;
  texture_.isUpward_ = true;
  if (!State().isOn) return;

  drawn_ = GpuObject(GpuObject::Framebuffer);
  texture_.object_ = GpuObject(GpuObject::TextureKind);
  glBindTexture(GL_TEXTURE_2D, texture_.object_.Id());
  glTexStorage2D(GL_TEXTURE_2D, 1, format.isShadowMap ? DepthFormat(format.depthBits) : GL_RGBA8, width,
                 height);
  for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
  for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);

  glBindFramebuffer(GL_FRAMEBUFFER, drawn_.Id());
  if (format.isShadowMap) {
    // Lets a sampler2DShadow compare depths on reading; with linear filtering the results of the
    // comparisons are mixed, which softens the shadow's edge.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture_.object_.Id(), 0);
  } else if (format.samples > 1) {
    // With several samples, drawing goes into this renderbuffer, and the texture gets its content
    // later, through Resolve.
    samples_ = GpuObject(GpuObject::Renderbuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, samples_.Id());
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, format.samples, GL_RGBA8, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, samples_.Id());
  } else {
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_.object_.Id(), 0);
  }
  if (format.depthBits && !format.isShadowMap) {
    depth_ = GpuObject(GpuObject::Renderbuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, depth_.Id());
    // Colour and depth must have the same number of samples, or the framebuffer is incomplete. 0
    // stands for ordinary storage.
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, format.samples > 1 ? format.samples : 0,
                                     DepthFormat(format.depthBits), width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth_.Id());
  }
  if (format.samples > 1 && !format.isShadowMap) {
    flat_ = GpuObject(GpuObject::Framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, flat_.Id());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_.object_.Id(), 0);
  }
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
    LogError("No render target of {0} x {1} on this machine", width, height);
  // Goes back to the framebuffer in use before, as the setup above has bound others.
  Bind();
}

Picture RenderTarget::Read() const {
  Picture picture(Width(), Height());
  if (!drawn_.Id()) return picture;
  Resolve(drawn_.Id(), flat_.Id(), Width(), Height());
  glBindFramebuffer(GL_READ_FRAMEBUFFER, flat_.Id() ? flat_.Id() : drawn_.Id());
  glReadPixels(0, 0, Width(), Height(), GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
  const std::size_t row = std::size_t(Width()) * 4;
  // OpenGL gives the bottom row first, a Picture has the top row first. Of 5 rows, 0 and 4 and
  // then 1 and 3 change places; the middle one stays.
  for (int y = 0; y < Height() / 2; ++y)
    std::swap_ranges(picture.At(0, y), picture.At(0, y) + row, picture.At(0, Height() - 1 - y));
  Bind();
  return picture;
}

// ---- Shaders

static unsigned Compile(std::string_view name, GLenum kind, std::string_view code) {
  // The version must be the very first thing in a shader, so the sources passed in must not have a
  // line for it. The array and shadow samplers have no default precision in this language.
  constexpr std::string_view start =
      "#version 300 es\nprecision highp float;\nprecision highp int;\n"
      "precision highp sampler2DArray;\nprecision highp sampler2DShadow;\n";
  const unsigned shader = glCreateShader(kind);
  const char* parts[] = {start.data(), code.data()};
  // The lengths are needed because a string_view need not end in a zero.
  const GLint lengths[] = {GLint(start.size()), GLint(code.size())};
  glShaderSource(shader, 2, parts, lengths);
  glCompileShader(shader);
  GLint isGood;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
  if (!isGood) {
    char reason[2000] = {};
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    LogError("The shader {0} does not compile: {1}", name, static_cast<const char*>(reason));
  }
  return shader;
}

Shader::Shader(std::string_view name, std::string_view vertex, std::string_view fragment) {
  if (!State().isOn) return;
  object_ = GpuObject(GpuObject::Program, glCreateProgram());
  const unsigned program = object_.Id();
  for (const unsigned part :
       {Compile(name, GL_VERTEX_SHADER, vertex), Compile(name, GL_FRAGMENT_SHADER, fragment)}) {
    glAttachShader(program, part);
    // Only marks the part: it is freed together with the program it is attached to.
    glDeleteShader(part);
  }
  glLinkProgram(program);
  GLint count = 0;
  glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
  int units = 0;
  // glUniform1i below writes to the current program, so this one must be in use first.
  glUseProgram(State().program = program);
  for (int i = 0; i < count; ++i) {
    char text[100];
    GLint size;
    GLenum kind;
    glGetActiveUniform(program, i, sizeof text, nullptr, &size, &kind, text);
    const int location = glGetUniformLocation(program, text);
    // OpenGL reports an array as `name[0]`. Cut off after the location is known, so that Set finds
    // it by its plain name.
    if (char* bracket = std::strchr(text, '[')) *bracket = 0;
    const bool isTexture =
        kind == GL_SAMPLER_2D || kind == GL_SAMPLER_2D_ARRAY || kind == GL_SAMPLER_2D_SHADOW;
    // Each texture gets a unit of its own, in the order found: two samplers get 0 and 1. Set binds
    // to that unit later, so the number is written just this once.
    if (isTexture) glUniform1i(location, units);
    uniforms_.push_back({text, location, isTexture ? units++ : -1});
  }
}

// Makes the program current and looks up the uniform. Draw and DrawWhole call it for the first
// effect alone; for Set, null means that the value is silently dropped.
const Shader::Uniform* Shader::Use(const char* name) const {
  if (!object_.Id()) return nullptr;
  if (State().program != object_.Id()) glUseProgram(State().program = object_.Id());
  for (const Uniform& uniform : uniforms_)
    if (uniform.name == name) return &uniform;
  return nullptr;  // not there, or not used by the shader
}

void Shader::Set(const char* name, int value) const {
  if (const Uniform* uniform = Use(name)) glUniform1i(uniform->location, value);
}
void Shader::Set(const char* name, float value) const {
  if (const Uniform* uniform = Use(name)) glUniform1f(uniform->location, value);
}
void Shader::Set(const char* name, Vector2 value) const {
  if (const Uniform* uniform = Use(name)) glUniform2f(uniform->location, value.x, value.y);
}
void Shader::Set(const char* name, Vector3 value) const {
  if (const Uniform* uniform = Use(name)) glUniform3f(uniform->location, value.x, value.y, value.z);
}
void Shader::Set(const char* name, Vector4 value) const { Set(name, std::span<const Vector4>(&value, 1)); }
void Shader::Set(const char* name, Color value) const {
  Set(name, Vector4{value.r, value.g, value.b, value.a});
}
// GL_FALSE hands the 16 numbers over as they lie, which OpenGL takes column by column.
void Shader::Set(const char* name, const Matrix4& value) const {
  if (const Uniform* uniform = Use(name)) glUniformMatrix4fv(uniform->location, 1, GL_FALSE, value.m);
}
// `values` must not be empty, since its first element is accessed for the pointer.
void Shader::Set(const char* name, std::span<const Vector4> values) const {
  if (const Uniform* uniform = Use(name))
    glUniform4fv(uniform->location, GLsizei(values.size()), &values[0].x);
}
void Shader::Set(const char* name, const Texture& texture) const {
  const Uniform* uniform = Use(name);
  if (!uniform || uniform->unit < 0) return;
  glActiveTexture(GL_TEXTURE0 + uniform->unit);
  glBindTexture(texture.layers_ ? GL_TEXTURE_2D_ARRAY : GL_TEXTURE_2D, texture.object_.Id());
  // Uploads bind their texture to the active unit, so it goes back to 0. A texture made or written
  // after Set thus displaces the one on unit 0: set textures after uploads, just before drawing.
  glActiveTexture(GL_TEXTURE0);
}

// ---- Vertices

VertexBuffer::VertexBuffer(std::initializer_list<VertexField> fields)
    : array_(GpuObject::VertexArray), vertices_(GpuObject::Buffer), indices_(GpuObject::Buffer) {
  if (!array_.Id()) return;
  const auto size = [](const VertexField& field) {
    return field.count * (field.kind == VertexField::Float        ? 4
                          : field.kind == VertexField::Fraction16 ? 2
                                                                  : 1);
  };
  // The fields lie side by side without gaps, and the vertices must be packed the same way: 2
  // Float and 4 Fraction8 make a stride of 8 + 4 = 12, the second starting at 8. A field's place
  // in the list is its attribute number in the shader.
  int stride = 0;
  for (const VertexField& field : fields) stride += size(field);
  glBindVertexArray(array_.Id());
  glBindBuffer(GL_ARRAY_BUFFER, vertices_.Id());
  // The vertex array remembers this index buffer, so Write and Gpu::Draw need to bind only the
  // array.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_.Id());
  std::size_t offset = 0;
  unsigned index = 0;
  for (const VertexField& field : fields) {
    const void* start = reinterpret_cast<const void*>(offset);
    glEnableVertexAttribArray(index);
    // Integers reach the shader as integers. The fractions below are scaled, so that 255 or 65535
    // becomes 1.
    if (field.kind == VertexField::Integer8)
      glVertexAttribIPointer(index, field.count, GL_UNSIGNED_BYTE, stride, start);
    else if (field.kind == VertexField::Float)
      glVertexAttribPointer(index, field.count, GL_FLOAT, GL_FALSE, stride, start);
    else
      glVertexAttribPointer(index, field.count,
                            field.kind == VertexField::Fraction8 ? GL_UNSIGNED_BYTE : GL_UNSIGNED_SHORT,
                            GL_TRUE, stride, start);
    offset += size(field);
    ++index;
  }
}

void VertexBuffer::Write(const void* vertices, std::size_t bytes, std::span<const std::uint32_t> indices) {
  if (!array_.Id()) return;
  glBindVertexArray(array_.Id());
  glBindBuffer(GL_ARRAY_BUFFER, vertices_.Id());
  // Replaces the whole content, so draws already issued keep their old data and nothing has to
  // wait for them.
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(bytes), vertices, GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size_bytes()), indices.data(), GL_STREAM_DRAW);
}

// ---- Drawing

bool Gpu::Start() {
  GpuState& state = State();
  // Counted up even if the start fails: objects from before are stale either way.
  state.session++;
  // glGetString gives null without a current context, so the window's context must exist by now.
  state.isOn = glGetString(GL_VERSION) != nullptr;
  if (!state.isOn) return false;
  for (const char* driver : {"llvmpipe", "softpipe", "SwiftShader"})
    state.isSoftware |= Name().find(driver) != std::string::npos;
  glGenVertexArrays(1, &state.emptyArray);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  // Expects colours already multiplied by their alpha: white at half strength is 0.5, 0.5, 0.5,
  // 0.5.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  return true;
}

void Gpu::Stop() {
  GpuState& state = State();
  // Goes first, while the GPU still counts as on, or its program would not be deleted. The session
  // number survives the reset, so the next Start gets a new one.
  state.show.reset();
  const int session = state.session;
  state = {};
  state.session = session;
}
bool Gpu::IsOn() { return State().isOn; }
static std::string TextOf(GLenum what) { return reinterpret_cast<const char*>(glGetString(what)); }

std::string Gpu::Name() { return IsOn() ? TextOf(GL_RENDERER) : ""; }

Gpu::Facts Gpu::Describe() {
  if (!IsOn()) return {};
  Facts facts{TextOf(GL_VERSION), TextOf(GL_VENDOR), TextOf(GL_SHADING_LANGUAGE_VERSION)};
  glGetIntegerv(GL_MAX_UNIFORM_BLOCK_SIZE, &facts.largestBuffer);
  return facts;
}

bool Gpu::DrawsInSoftware() { return State().isSoftware; }

const RenderTarget* Gpu::DrawInto(const RenderTarget* target) {
  const RenderTarget* before = State().target;
  // Remembered without a GPU too, so callers can always restore what they get back.
  State().target = target;
  if (!IsOn()) return before;
  auto& bound = State().bound;
  // Must run before `bound` changes, as it needs the names of the target that is being left.
  Resolve(bound.drawn, bound.flat, bound.width, bound.height);
  bound = {};
  if (target) bound = {target->drawn_.Id(), target->flat_.Id(), target->Width(), target->Height()};
  Bind();
  return before;
}

// Returns the area before, for the caller to restore. For the window the area is merely noted.
Rect Gpu::DrawWithin(Rect area) {
  const auto& bound = State().bound;
  const Rect before = std::exchange(State().area, area);
  if (!IsOn() || !bound.drawn) return before;
  const bool isAll = area.width <= 0 || area.height <= 0;
  isAll ? glDisable(GL_SCISSOR_TEST) : glEnable(GL_SCISSOR_TEST);
  if (isAll) area = {0, 0, float(bound.width), float(bound.height)};
  const int x = int(area.x), y = int(area.y), width = int(area.width), height = int(area.height);
  // The viewport fits the picture into the area; the scissor is needed as well because glClear
  // ignores the viewport.
  glViewport(x, y, width, height);
  glScissor(x, y, width, height);
  return before;
}

Vector2 Gpu::DrawnSize() {
  const auto& bound = State().bound;
  return {float(bound.width), float(bound.height)};
}

void Gpu::Clear(Color color) {
  if (!IsOn()) return;
  // glClear obeys the depth mask, which the last draw may have switched off.
  glDepthMask(GL_TRUE);
  glClearColor(color.r, color.g, color.b, color.a);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

// Sets every state anew for each draw, so none depends on the one before.
static void Apply(DrawState state) {
  const auto set = [](GLenum what, bool isOn) { isOn ? glEnable(what) : glDisable(what); };
  set(GL_BLEND, state.blend == DrawState::Over);
  set(GL_DEPTH_TEST, state.depth != DrawState::Ignored);
  set(GL_CULL_FACE, state.cull != DrawState::Nothing);
  if (state.cull != DrawState::Nothing) glCullFace(state.cull == DrawState::Front ? GL_FRONT : GL_BACK);
  glFrontFace(state.isMirrored ? GL_CW : GL_CCW);
  glDepthMask(state.depth == DrawState::Written);
  // Equal depth passes, so the same surface can be drawn over itself.
  glDepthFunc(GL_LEQUAL);
}

void Gpu::Draw(const Shader& shader, const VertexBuffer& buffer, int first, int count, DrawState state) {
  if (!IsOn() || count <= 0) return;
  shader.Use("");
  Apply(state);
  glBindVertexArray(buffer.array_.Id());
  // OpenGL wants the start in bytes, and an index has 4: `first` = 6 starts at byte 24. `count` is
  // in indices, three to a triangle.
  glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(std::size_t(first) * 4));
}

void Gpu::DrawWhole(const Shader& shader, DrawState state) {
  if (!IsOn()) return;
  shader.Use("");
  Apply(state);
  glBindVertexArray(State().emptyArray);
  glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

void Gpu::Show(const RenderTarget& target) {
  static const char* const copy = R"(in vec2 place;
uniform sampler2D picture;
out vec4 result;
void main() { result = texture(picture, place); })";
  if (!IsOn()) return;
  // Drawn, not copied by the driver: its way takes a tenth of a second the first time.
  if (!State().show) State().show = std::make_unique<Shader>("show", wholeVertex, copy);
  // If the target is still the current one, this mixes its samples, which must happen before its
  // texture is read below.
  const RenderTarget* before = DrawInto(nullptr);
  glViewport(0, 0, target.Width(), target.Height());
  State().show->Set("picture", target.Content());
  DrawWhole(*State().show, {.blend = DrawState::Opaque});
  DrawInto(before);
}

void Gpu::StartDrawing() {
  // Hands over the commands gathered so far, so a software driver can work on them while the
  // caller goes on. Finish, in contrast, waits until all is drawn.
  if (DrawsInSoftware()) glFlush();
}

void Gpu::Finish() {
  if (IsOn()) glFinish();
}
