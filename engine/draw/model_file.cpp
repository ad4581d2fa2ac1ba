#include "engine/draw/model_file.h"

#include <algorithm>

#include "engine/draw/packed_file.h"

namespace {

constexpr uint32_t mark = 0x4C444F4D;  // "MODL"
constexpr uint32_t version = 4;

template <typename File>
void Contents(File& file, Model& model) {
  file.Block(model.vertices);
  file.Block(model.indices);
  file.Block(model.fewer);
  file.Block(model.shadow);
  file.Each(model.parts, [&](ModelPart& part) {
    file.Block(part.name);
    file.Block(part.texture);
    file.Plain(part.firstIndex);
    file.Plain(part.indexCount);
    file.Plain(part.firstFewer);
    file.Plain(part.fewerCount);
    file.Plain(part.surface);
    file.Plain(part.colour);
    file.Plain(part.print);
    file.Plain(part.second);
    file.Plain(part.shine);
    file.Plain(part.fuzz);
  });
  file.Each(model.shapes, [&](ModelShape& shape) {
    file.Block(shape.name);
    file.Block(shape.moves);
  });
  file.Each(model.bones, [&](ModelBone& bone) {
    file.Block(bone.name);
    file.Plain(bone.parent);
    file.Plain(bone.position);
  });
  file.Block(model.legs);
  file.Block(model.anchors);
  file.Block(model.covers);
  file.Block(model.orders);
  file.Plain(model.layer);
  file.Plain(model.heel);
  file.Plain(model.sole);
}

// What a renderer relies on without looking again.
void Check(const Model& model) {
  auto must = [](bool right, const char* what) {
    if (!right) throw std::runtime_error(what);
  };
  auto areTriangles = [](uint32_t first, uint32_t count, const std::vector<uint16_t>& list) {
    return uint64_t(first) + count <= list.size() && count % 3 == 0;
  };
  for (const std::vector<uint16_t>* list : {&model.indices, &model.fewer, &model.shadow})
    for (uint16_t index : *list) must(index < model.vertices.size(), "a triangle has no such vertex");
  for (const ModelPart& part : model.parts) {
    must(areTriangles(part.firstIndex, part.indexCount, model.indices), "a part has no such triangles");
    must(areTriangles(part.firstFewer, part.fewerCount, model.fewer), "a part has no such fewer triangles");
    must(part.surface <= ModelSurface::Fur, "a part has an unknown surface");
  }
  for (size_t i = 0; i < model.bones.size(); ++i) {
    must(model.bones[i].parent >= -1 && model.bones[i].parent < int(i), "a bone comes before its parent");
  }
  must(model.legs.empty() || model.legs.size() == 6, "it hangs around other than two legs");
  for (const ModelJoint& joint : model.legs)
    must(joint.bone >= 0 && joint.bone < 64, "a joint has no such bone");
  for (const ModelVertex& vertex : model.vertices) {
    must(vertex.weight[0] + vertex.weight[1] + vertex.weight[2] + vertex.weight[3] == 255,
         "weights don't add up");
  }
  for (const ModelShape& shape : model.shapes)
    must(shape.moves.size() == model.vertices.size(), "a shape has another size");
  must(model.anchors.empty() || model.anchors.size() == model.vertices.size(),
       "the anchors have another size");
}

}  // namespace

const ModelShape* Model::Shape(std::string_view name) const {
  const auto found = std::ranges::find(shapes, name, &ModelShape::name);
  return found == shapes.end() ? nullptr : &*found;
}

Model ReadModel(const std::string& path) {
  try {
    PackedReader file(path, mark, version);
    Model model;
    Contents(file, model);
    file.MustEnd();
    Check(model);
    return model;
  } catch (const std::runtime_error& error) {
    throw std::runtime_error("Model " + path + ": " + error.what());
  }
}

void WriteModel(const std::string& path, const Model& model) {
  PackedWriter file;
  Contents(file, const_cast<Model&>(model));  // a writer only reads it
  try {
    file.Save(path, mark, version);
  } catch (const std::runtime_error& error) {
    throw std::runtime_error("Model " + path + ": " + error.what());
  }
}
