#include "painter.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>

#include <cstddef>
#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>

#include "shaders.h"

namespace {

constexpr int shadowSize = 1024, samples = 4;

void OpenDisplay() {  // none is needed: software or hardware, straight into memory
  auto getDisplay = PFNEGLGETPLATFORMDISPLAYEXTPROC(eglGetProcAddress("eglGetPlatformDisplayEXT"));
  EGLDisplay display =
      getDisplay ? getDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr) : EGL_NO_DISPLAY;
  if (!eglInitialize(display, nullptr, nullptr)) throw std::runtime_error("no EGL display");
  eglBindAPI(EGL_OPENGL_ES_API);
  const EGLint wanted[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_CONTEXT_MINOR_VERSION, 0, EGL_NONE};
  EGLContext context = eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, wanted);
  if (!context || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context))
    throw std::runtime_error("no OpenGL ES 3");
}

GLuint Program(const char* vertex, const char* fragment) {
  GLuint program = glCreateProgram();
  for (auto [kind, text] : {std::pair{GL_VERTEX_SHADER, vertex}, {GL_FRAGMENT_SHADER, fragment}}) {
    std::string source =
        std::string("#version 300 es\nprecision highp float;\nprecision highp int;\n") + text;
    const char* start = source.c_str();
    GLuint shader = glCreateShader(GLenum(kind));
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    char log[2048] = "";
    if (!compiled) glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    if (!compiled) throw std::runtime_error(std::string("shader: ") + log);
    glAttachShader(program, shader);
  }
  glLinkProgram(program);
  return program;
}

GLuint Canvas(GLenum place, GLenum format, int width, int height, int sampleCount) {
  GLuint buffer = 0;
  glGenRenderbuffers(1, &buffer);
  glBindRenderbuffer(GL_RENDERBUFFER, buffer);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, sampleCount, format, width, height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
  return buffer;
}

// The model's buffers for as long as it is drawn.
class OnCard {
 public:
  explicit OnCard(const Model& model) {
    glGenVertexArrays(1, &array_);
    glBindVertexArray(array_);
    glGenBuffers(2, buffers_);
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(model.vertices.size() * sizeof(ModelVertex)),
                 model.vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(model.indices.size() * 2), model.indices.data(),
                 GL_STATIC_DRAW);
    auto floats = [](GLuint place, GLint count, GLenum type, bool unit, size_t offset) {
      glEnableVertexAttribArray(place);
      glVertexAttribPointer(place, count, type, unit, sizeof(ModelVertex), reinterpret_cast<void*>(offset));
    };
    floats(0, 3, GL_FLOAT, false, offsetof(ModelVertex, position));
    floats(1, 3, GL_FLOAT, false, offsetof(ModelVertex, normal));
    floats(2, 2, GL_FLOAT, false, offsetof(ModelVertex, texture));
    glEnableVertexAttribArray(3);
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(ModelVertex),
                           reinterpret_cast<void*>(offsetof(ModelVertex, bone)));
    floats(4, 4, GL_UNSIGNED_BYTE, true, offsetof(ModelVertex, weight));
    floats(5, 1, GL_UNSIGNED_BYTE, true, offsetof(ModelVertex, open));
    floats(6, 1, GL_BYTE, true, offsetof(ModelVertex, streak));
  }
  OnCard(const OnCard&) = delete;
  ~OnCard() {
    glDeleteBuffers(2, buffers_);
    glDeleteVertexArrays(1, &array_);
  }
  void Use() const { glBindVertexArray(array_); }

 private:
  GLuint array_ = 0, buffers_[2] = {};
};

}  // namespace

Painter::Painter(int width, int height, const std::string& textures)
    : width_(width), height_(height), textures_(textures) {
  static bool opened = (OpenDisplay(), true);
  (void)opened;
  cloth_ = Program(bendShader, paintShader);
  shadow_ = Program(bendShader, "void main() {}");
  ground_ = Program(groundVertexShader, groundShader);
  glGenFramebuffers(1, &canvas_);
  glBindFramebuffer(GL_FRAMEBUFFER, canvas_);
  Canvas(GL_COLOR_ATTACHMENT0, GL_RGBA8, width, height, samples);
  Canvas(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, width, height, samples);
  glGenFramebuffers(1, &result_);
  glBindFramebuffer(GL_FRAMEBUFFER, result_);
  Canvas(GL_COLOR_ATTACHMENT0, GL_RGBA8, width, height, 0);

  glGenFramebuffers(1, &shadowCanvas_);
  glBindFramebuffer(GL_FRAMEBUFFER, shadowCanvas_);
  glGenTextures(1, &shadowMap_);
  glBindTexture(GL_TEXTURE_2D, shadowMap_);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, shadowSize, shadowSize);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
  for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
  for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadowMap_, 0);
  GLenum none = GL_NONE;
  glDrawBuffers(1, &none);
}

unsigned Painter::Upload(const Picture& image, bool repeats) {
  GLuint texture = 0;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, image.width, image.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
               image.pixels.data());
  glGenerateMipmap(GL_TEXTURE_2D);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) {
    glTexParameteri(GL_TEXTURE_2D, wrap, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
  }
  return texture;
}

unsigned Painter::Texture(const std::string& name) {
  auto [texture, fresh] = loaded_.try_emplace(name, 0u);
  if (fresh)
    texture->second = Upload(name.empty() ? Picture(1, 1) : ReadPng(textures_ + "/" + name + ".png"), true);
  return texture->second;
}

void Painter::Clear() {
  glBindFramebuffer(GL_FRAMEBUFFER, canvas_);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void Painter::PaintGround(const glm::mat4& camera) {  // under each foot, and a wide one to the lower right
  glUseProgram(ground_);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glDepthMask(GL_FALSE);
  glBindVertexArray(0);
  glUniformMatrix4fv(glGetUniformLocation(ground_, "camera"), 1, 0, glm::value_ptr(camera));
  for (vec4 spot : {vec4(40, 0, 190, 190), vec4(50, 40, 52, 110), vec4(-40, 40, 52, 110)}) {
    glUniform4fv(glGetUniformLocation(ground_, "spot"), 1, &spot.x);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
  }
  glDisable(GL_BLEND);
  glDepthMask(GL_TRUE);
}

void Painter::Paint(const std::vector<const Model*>& models, const Palette& palette, const Shot& shot) {
  float b = shot.bounds;
  glm::mat4 light = glm::ortho(-b, b, -b, b, -b * 1.4f, b * 1.4f) *
                    glm::lookAt(vec3(-.42f, .50f, .76f) + shot.middle, shot.middle, vec3(0, 1, 0));
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glDisable(GL_CULL_FACE);
  std::vector<std::unique_ptr<OnCard>> loaded;
  for (const Model* model : models) loaded.push_back(std::make_unique<OnCard>(*model));
  for (bool visible : {false, true}) {
    glBindFramebuffer(GL_FRAMEBUFFER, visible ? canvas_ : shadowCanvas_);
    glViewport(0, 0, visible ? width_ : shadowSize, visible ? height_ : shadowSize);
    if (!visible) glClear(GL_DEPTH_BUFFER_BIT);
    if (visible && shot.groundShadow) PaintGround(shot.camera);
    GLuint program = visible ? cloth_ : shadow_;
    glUseProgram(program);
    auto place = [&](const char* name) { return glGetUniformLocation(program, name); };
    glUniform4fv(place("bones"), BoneCount * 2, &palette[0].real.x);
    glUniformMatrix4fv(place("place"), 1, 0, glm::value_ptr(shot.place));
    glUniformMatrix4fv(place("camera"), 1, 0, glm::value_ptr(visible ? shot.camera : light));
    glUniformMatrix4fv(place("light"), 1, 0, glm::value_ptr(light));
    glUniform1i(place("shadow"), 1);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, visible ? shadowMap_ : 0);
    glActiveTexture(GL_TEXTURE0);
    for (size_t i = 0; i < models.size(); ++i) {
      loaded[i]->Use();
      for (const ModelPart& part : models[i]->parts) {
        if (visible) {
          glUniform3fv(place("colour"), 1, part.colour);
          glUniform3fv(place("print"), 1, part.print);
          glUniform3fv(place("second"), 1, part.second);
          glUniform1i(place("surface"), int(part.surface));
          glUniform1f(place("shine"), part.shine);
          glUniform1f(place("fuzz"), part.fuzz);
          glUniform1f(place("textured"), part.texture.empty() ? 0 : 1);
          glBindTexture(GL_TEXTURE_2D, Texture(part.texture));
        }
        auto first = reinterpret_cast<void*>(size_t(part.firstIndex) * 2);
        glDrawElements(GL_TRIANGLES, GLsizei(part.indexCount), GL_UNSIGNED_SHORT, first);
      }
    }
  }
  glBindVertexArray(0);
}

Picture Painter::Read() {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas_);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, result_);
  glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, result_);
  Picture image(width_, height_), upright = image;
  glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
  for (int y = 0; y < height_; ++y)
    std::copy_n(image.At(0, height_ - 1 - y), size_t(width_) * 4, upright.At(0, y));
  return upright;
}
