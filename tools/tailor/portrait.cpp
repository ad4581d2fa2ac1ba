#include "portrait.h"

#include <glm/gtc/matrix_transform.hpp>

#include "figure.h"
#include "outfit.h"
#include "painter.h"

static const Description& Find(const std::vector<Description>& people, const std::string& name) {
  for (const Description& person : people) {
    if (person.id == name) return person;
  }
  throw std::runtime_error("nobody is called " + name);
}

Picture Portrait(const Workplace& place, const std::vector<Sitter>& sitters, int width, int height) {
  auto read = [&](const std::string& name) { return ReadModel(place.built + "/models/" + name + ".model"); };
  std::vector<Description> people = ReadDescriptions(place.content + "/figure");
  Painter painter(width, height, place.built + "/textures");
  Model body = read("Body"), head = read("Head");
  Picture picture(width * int(sitters.size()), height);
  for (size_t n = 0; n < sitters.size(); ++n) {
    const Sitter& sitter = sitters[n];
    const Description& person = Find(people, sitter.person);
    Model hair = read("Hair_" + person.words.Text("style", "Long"));
    std::vector<Model> clothes;
    for (const std::string& id : sitter.clothes) clothes.push_back(read(id));
    std::vector<const Model*> worn;
    for (const Model& cloth : clothes) worn.push_back(&cloth);
    Outfit outfit = Dress(body, worn, sitter.full);
    outfit.models.push_back(head);
    outfit.models.push_back(std::move(hair));
    std::vector<const Model*> shown;
    for (Model& model : outfit.models) {
      Colour(model.parts, person);
      shown.push_back(&model);
    }

    // The figure is 1300 high; a long lens, a little above the hips, leaves some room above and below.
    constexpr float distance = 4200, near = 1000;
    float half = 765 * near / distance, aspect = float(width) / float(height);
    Shot shot;
    shot.view = glm::lookAt(vec3(0, 900, distance), vec3(0, 670, 0), vec3(0, 1, 0));
    shot.projection = glm::frustum(-half * aspect, half * aspect, -half, half, near, 8000.f);
    shot.place = glm::rotate(glm::translate(glm::mat4(1), vec3(0, outfit.sole, 0)), glm::radians(sitter.turn),
                             vec3(0, 1, 0));
    shot.groundShadow = true;
    Picture one = painter.Paint(shown, PaletteOf(Standing(sitter.pose, outfit.heel)), shot);
    const int backdrop[3] = {250, 228, 210};
    for (int y = 0; y < height; ++y) {
      for (int x = 0; x < width; ++x) {
        const uint8_t* from = one.At(x, y);
        uint8_t* to = picture.At(int(n) * width + x, y);
        for (int k = 0; k < 3; ++k) to[k] = uint8_t(from[k] + backdrop[k] * (255 - from[3]) / 255);
        to[3] = 255;
      }
    }
  }
  return picture;
}
