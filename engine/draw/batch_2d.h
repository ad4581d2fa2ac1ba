// Draws everything flat: sprites, texts, pictures, free triangles. All of a frame is collected anew and,
// unless a mask, a blur or a picture of its own lies between, drawn at once, in the order of the calls.
//
//   batch.Begin(atlas, width, height);
//   batch.SetPlace(element.localToScreen);          // pixels, the origin at the lower left
//   batch.Image({0, 0, 300, 112}, button, white);   // the frame without its shadow
//   batch.Text(label, {0, 0}, paper);
//   batch.PushClip({0, 0, 838, 900}, {.top = 40});  // fades out over the upper 40 units
//   batch.End();                                    // into the current render target
//
// Rectangles are in the units of the current place. Colours are plain, their alpha included.
#pragma once
#include <span>
#include <vector>

#include "engine/draw/atlas.h"
#include "engine/draw/clip.h"
#include "engine/draw/gpu.h"
#include "engine/draw/sprites.h"
#include "engine/draw/text_layout.h"
#include "engine/draw/vertex_2d.h"

// Which way the shown part of an image grows. Circles begin at the top.
enum class ImageFill : char { Whole, Right, Left, Up, Down, Clockwise, CounterClockwise };

struct ImageLook {
  ImageFill fill = ImageFill::Whole;
  float amount = 1;          // of the fill
  bool isTiled = false;      // repeats the sprite at its own size
  bool isStretched = false;  // even where the sprite has borders
  std::uint8_t effects = 0;  // of Effect2D
};

struct TextLook {
  float outline = 0;  // in units, as all that follows
  Color outlineColor;
  Vector2 shadowOffset;
  float shadowBlur = 0;
  Color shadowColor{0, 0, 0, 0};
  std::uint8_t effects = 0;
  std::size_t letters = SIZE_MAX;  // so many from the first one show
};

struct FreeVertex {
  Vector2 place;
  Vector2 onSprite;  // 0 to 1 from its lower left corner
  Color color;
};

class Batch2D {
 public:
  void Begin(Atlas& atlas, int width, int height);
  void End();
  // Sprites or letters may have found no room. Then this makes it, forgets what was collected, and answers true.
  bool BeginAgain();

  void SetPlace(const Matrix4& localToScreen);

  void Image(const Rect& place, const Sprite& sprite, Color color = {}, const ImageLook& look = {});
  void Fill(const Rect& place, Color color);
  void Text(const TextLayout& text, Vector2 place, Color color, const TextLook& look = {});
  // Another texture, which must live until End. `part` is 0 to 1 from the lower left.
  void Picture(const Rect& place, const Texture& texture, Color color = {}, const Rect& part = {0, 0, 1, 1},
               std::uint8_t effects = 0);
  void Triangles(std::span<const FreeVertex> vertices, std::span<const std::uint16_t> indices,
                 const Sprite* sprite);

  // What follows shows only inside, and fades in over `softness`.
  void PushClip(const Rect& place, const Insets& softness = {});
  void PopClip();
  // What follows shows only as far as the sprite covers it.
  void PushMask(const Rect& place, const Sprite& sprite);
  void PopMask();
  void BlurBehind(float radius);  // all that was drawn so far, the scene under the batch included

  int DrawCount() const { return drawCount_; }                         // of the last frame
  const std::vector<Vertex2D>& Vertices() const { return vertices_; }  // collected in this frame

 private:
  static constexpr int mostMasks = 4;  // within one another; more of them are not obeyed
  struct Mask {
    Vector4 rows[2];  // from pixels to units of the mask
    Vector4 size;     // of the mask, and pixels of the sprite for a unit
    Vector4 border;
    Vector4 sprite;  // in the atlas
    int layer;
  };
  struct Command {
    int first = 0, count = 0;
    const Texture* texture = nullptr;  // none: the atlas
    int firstMask = 0, maskCount = 0;
    float blur = 0;
    bool isOpaque = false;  // nothing behind it shows through
  };
  struct Source {                          // what a quad is painted with
    int layer = 0, width = 1, height = 1;  // of the texture
    std::uint32_t color = 0;
    std::uint8_t effects = 0;
  };

  Source From(const AtlasPiece& piece, Color color, std::uint8_t effects = 0);  // and draws from there
  Corner OnScreen(float x, float y, float u, float v) const;
  void AddQuad(const Rect& place, const Rect& part, const Source& source);
  void AddTexture(const Rect& place, const Rect& part, const Source& source);
  void AddPolygon(const Polygon& polygon, const Source& source);
  void AddCorners(const Corner* corners, int count, const Source& source);
  void AddSliced(const Rect& place, const Sprite& sprite, const AtlasPiece& piece, const Source& source);
  void AddTiled(const Rect& place, const Sprite& sprite, const AtlasPiece& piece, const Source& source);
  void AddGlyphs(const TextLayout& text, Vector2 place, std::uint32_t color, float outline, float blur,
                 bool ownColors, bool isCrisp, const TextLook& look);
  void SetFill(const Rect& place, const ImageLook& look);
  void UseTexture(const Texture* texture);
  void EndCommand();
  void Blur(float radius);
  const Shader& ShaderFor(const Command& command);

  Atlas* atlas_ = nullptr;
  int width_ = 0, height_ = 0;
  Matrix4 place_;
  bool isUpright_ = true;  // the place only moves and scales, equally in both directions
  float scale_ = 1;        // pixels for a unit

  std::vector<Vertex2D> vertices_;
  std::vector<std::uint32_t> indices_;
  std::vector<Command> commands_;
  Command command_;
  ClipStack clips_;
  std::vector<std::vector<Edge>> fill_;  // convex parts of what a filled image shows, in its units
  std::vector<Mask> masks_, usedMasks_;
  int drawCount_ = 0;

  VertexBuffer buffer_;
  Shader shaders_[2][2];  // for the atlas and for other textures, without and with masks
  Shader blur_, copy_;
  RenderTarget blurred_[2];
};
