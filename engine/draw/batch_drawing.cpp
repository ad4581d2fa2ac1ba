// How Batch2D draws what it collected.
#include <algorithm>

#include "engine/draw/batch_2d.h"
#include "engine/draw/shaders_2d.h"

const Shader& Batch2D::ShaderFor(const Command& command) {
  // One shader for each of the four combinations, made when a command first needs it and kept
  // after that.
  Shader& shader = shaders_[command.texture != nullptr][command.maskCount > 0];
  if (!shader)
    shader = Shader("flat", FlatVertexShader(), FlatFragmentShader(!command.texture, command.maskCount > 0));
  return shader;
}

void Batch2D::End() {
  EndCommand();
  // Blurs count as well, and the number is set even when there is no GPU to draw with.
  drawCount_ = int(commands_.size());
  if (!Gpu::IsOn() || commands_.empty()) return;
  // The vertices are copied as raw bytes, so the fields below must match the struct: 8 + 4 + 4 + 4
  // bytes.
  static_assert(sizeof(Vertex2D) == 20);
  if (!buffer_)
    buffer_ = VertexBuffer({{VertexField::Float, 2},
                            {VertexField::Fraction16, 2},
                            {VertexField::Fraction8, 4},
                            {VertexField::Integer8, 4}});
  // Asked for after the last shape was collected, so that it has the pixels of each piece used.
  const Texture& atlas = atlas_->Content();
  buffer_.Write(vertices_.data(), vertices_.size() * sizeof(Vertex2D), indices_);
  for (const Command& command : commands_) {
    if (command.blur > 0) {
      Blur(command.blur);
      continue;
    }
    const Shader& shader = ShaderFor(command);
    shader.Set("size", Vector2{float(width_), float(height_)});
    // Needed beside a picture too, since the masks are read from the atlas.
    shader.Set("atlas", atlas);
    if (command.texture) shader.Set("picture", *command.texture);
    if (command.maskCount) {
      Vector4 rows[mostMasks * 2], size[mostMasks], border[mostMasks], sprite[mostMasks], layer[mostMasks];
      // Only the first maskCount entries are filled, two rows for each mask; the shader is told
      // the count.
      for (int i = 0; i < command.maskCount; ++i) {
        const Mask& mask = usedMasks_[command.firstMask + i];
        rows[i * 2] = mask.rows[0];
        rows[i * 2 + 1] = mask.rows[1];
        size[i] = mask.size;
        border[i] = mask.border;
        sprite[i] = mask.sprite;
        layer[i] = {float(mask.layer)};
      }
      shader.Set("maskCount", command.maskCount);
      shader.Set("maskRows", rows);
      shader.Set("maskSize", size);
      shader.Set("maskBorder", border);
      shader.Set("maskSprite", sprite);
      shader.Set("maskLayer", layer);
    }
    Gpu::Draw(shader, buffer_, command.first, command.count,
              {.blend = command.isOpaque ? DrawState::Opaque : DrawState::Over});
  }
}

// At half the size, where few spots reach far; drawn back smoothly.
void Batch2D::Blur(float radius) {
  const int width = std::max(1, width_ / 2), height = std::max(1, height_ / 2);
  // Made again when the screen size changes, otherwise kept from frame to frame.
  if (blurred_[0].Width() != width || blurred_[0].Height() != height)
    for (RenderTarget& target : blurred_) target = RenderTarget(width, height);
  if (!blur_) {
    copy_ = Shader("copy", wholeVertex, copyShader);
    blur_ = Shader("blur", wholeVertex, blurShader);
  }
  constexpr DrawState replace{.blend = DrawState::Opaque};
  const RenderTarget* target = Gpu::DrawInto(&blurred_[0]);
  if (!target) return;
  copy_.Set("picture", target->Content());
  Gpu::DrawWhole(copy_, replace);
  // Twice, with short steps: spots that lie too far apart leave stripes.
  constexpr float reach = 2.4f;  // pixels that both rounds together spread over at a step of 1
  // The radius is in full pixels, the targets have half of them: a radius of 24 becomes 12 there,
  // and a step of 5.
  const float step = radius / 2 / reach;
  const Vector2 across{step / float(width), 0}, down{0, step / float(height)};
  for (const Vector2 direction : {across, down, across, down}) {
    // Across reads the first target and writes the second, down goes back. The even number of
    // rounds leaves the result in the first. This relies on a step above 0, which End ensures by
    // calling only for a positive blur.
    const int from = direction.x > 0 ? 0 : 1;
    Gpu::DrawInto(&blurred_[1 - from]);
    blur_.Set("picture", blurred_[from].Content());
    blur_.Set("step", direction);
    Gpu::DrawWhole(blur_, replace);
  }
  Gpu::DrawInto(target);
  copy_.Set("picture", blurred_[0].Content());
  Gpu::DrawWhole(copy_, replace);
}
