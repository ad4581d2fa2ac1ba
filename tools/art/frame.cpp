/*
 * Turns the frame elements of an XML file into pictures made of SVG text. ReadFrames collects the
 * frames by name and gives each a FrameDrawing of its own. That one appends layer after layer to
 * svg_, from back to front, while reach_ gathers how far they extend past the frame. Only then can
 * Draw fix the size, the outset and the border, so the layers have to come first. A frame that
 * throws becomes a problem and the others go on.
 */
#include "frame.h"

#include <pugixml.hpp>

namespace {
// A rectangle whose upper and lower corners have radii of their own.
struct Shape {
  double x = 0, y = 0, width = 0, height = 0, top = 0, bottom = 0;

  Shape Moved(double down) const { return {x, y + down, width, height, top, bottom}; }
  // Grown outwards; a sharp corner stays sharp.
  Shape Grown(double by) const {
    // The amount may be negative: shrunk by 3, a radius of 8 becomes 5 and one of 2 becomes 0.
    const auto radius = [by](double r) { return r > 0 ? std::max(0.0, r + by) : 0; };
    return {x - by, y - by, width + 2 * by, height + 2 * by, radius(top), radius(bottom)};
  }
  // Runs clockwise from just below the upper left corner. Lines have absolute ends and arcs
  // relative ones; an arc of radius 0 goes nowhere and leaves a sharp corner.
  std::string Path() const {
    const auto arc = [](double r, double dx, double dy) {
      return Join("a", r, " ", r, " 0 0 1 ", dx, " ", dy);
    };
    return Join("M", x, " ", y + top, arc(top, top, -top), "H", x + width - top, arc(top, top, top), "V",
                y + height - bottom, arc(bottom, -bottom, bottom), "H", x + bottom,
                arc(bottom, -bottom, -bottom), "Z");
  }
};

// Draws one frame and whatever is set into it, then is thrown away: its text, reach and ids are
// never reset. It refers to the frames and the palette, which must outlive it.
class FrameDrawing {
 public:
  FrameDrawing(const std::map<std::string, pugi::xml_node>& frames, const Palette& palette)
      : frames_(frames), palette_(palette) {}

  Picture Draw(pugi::xml_node node) {
    Words size = Read(node, "size");
    // Initialisers in braces are evaluated in order, so the first number is the width.
    Shape shape{.width = size.Number(), .height = size.Number()};
    if (shape.width <= 0 || shape.height <= 0) throw std::runtime_error("size is missing");
    Layers(node, shape);

    Picture picture;
    // Rounded up to whole units: a blur of 6 reaches 7.5 and gets 8.
    picture.outset = {std::ceil(reach_.left), std::ceil(reach_.bottom), std::ceil(reach_.right),
                      std::ceil(reach_.top)};
    picture.border = Border(node, shape, picture.outset);
    const Edges& out = picture.outset;
    const double width = shape.width + out.left + out.right, height = shape.height + out.top + out.bottom;
    // The view starts at minus the outset, so the layers can be written as if the frame's own
    // corner were at 0, 0.
    picture.svg =
        Join("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"", width, "\" height=\"", height,
             "\" viewBox=\"", -out.left, " ", -out.top, " ", width, " ", height, "\">", svg_, "</svg>");
    return picture;
  }

 private:
  // An attribute of the frame or, where it has none, of the one that it is like.
  std::string Text(pugi::xml_node node, const char* name) const {
    // Eight frames are looked at, the first included, before the chain counts as a circle.
    for (int depth = 0; depth < 8; depth++) {
      // An attribute that is there but empty ends the search too, so a frame can drop a layer that
      // the other one has.
      if (const auto attribute = node.attribute(name)) return attribute.value();
      const auto like = node.attribute("like");
      if (!like) return "";
      const auto other = frames_.find(like.value());
      if (other == frames_.end()) throw std::runtime_error(Join("no frame is called \"", like.value(), "\""));
      node = other->second;
    }
    throw std::runtime_error("frames are like each other in a circle");
  }

  Words Read(pugi::xml_node node, const char* name) const { return Words(Text(node, name), palette_); }

  // The order of the steps is the order of painting. The radii are stored in the caller's shape
  // because Draw needs them afterwards for the border.
  void Layers(pugi::xml_node node, Shape& shape) {
    Words radius = Read(node, "radius");
    shape.top = radius.Number();
    shape.bottom = radius.Number(shape.top);
    // A percentage that applies to the lip and the fill; the other layers keep their colours.
    const double darker = Read(node, "darker").Number() / 100;

    if (Words shadow = Read(node, "shadow"); !shadow.AtEnd()) {
      const double down = shadow.Number(), blur = shadow.Number();
      const Shape cast = shape.Moved(down);
      // Arguments are evaluated before the call, so the filter that Blur appends stands ahead of
      // the path that uses it.
      Fill(cast, shadow.Colour().As("fill") + Blur(cast, blur));
      Reach(blur * 1.25, down);
    }
    if (Words ring = Read(node, "ring"); !ring.AtEnd()) {
      const double width = ring.Number();
      // A whole larger shape, not an outline: what is painted later covers its middle.
      Fill(shape.Grown(width), ring.Colour().As("fill"));
      Reach(width, 0);
    }
    if (Words lip = Read(node, "lip"); !lip.AtEnd()) {
      const double down = lip.Number();
      Fill(shape.Moved(down), lip.Colour().Darker(darker).As("fill"));
      Reach(0, down);
    }
    if (Words fill = Read(node, "fill"); !fill.AtEnd()) Body(node, shape, fill, darker);

    const std::string clip = Clip(shape);
    if (Words dent = Read(node, "dent"); !dent.AtEnd()) {
      const double down = dent.Number(), blur = dent.Number();
      AlongEdge(shape, clip, down, blur, dent.Colour());
    }
    Children(node, shape, clip);
    if (Words rim = Read(node, "rim"); !rim.AtEnd()) {
      const double width = rim.Number();
      // A stroke lies half on each side of its path. Drawn on a shape shrunk by half its width, it
      // stays inside the frame and needs no reach.
      svg_ += Join("<path d=\"", shape.Grown(-width / 2).Path(), "\" fill=\"none\" stroke-width=\"", width,
                   "\"", rim.Colour().As("stroke"), "/>");
    }
    if (Words light = Read(node, "light"); !light.AtEnd()) {
      const double height = light.Number();
      AlongEdge(shape, clip, height, 0, light.Colour());
    }
  }

  // Frames set into this one, and plain SVG, whose origin is the outer frame's upper left corner.
  void Children(pugi::xml_node node, const Shape& shape, const std::string& clip) {
    for (const pugi::xml_node child : node.children()) {
      if (child.type() != pugi::node_element) continue;
      if (std::string_view(child.name()) == "frame") {
        const double inset = Read(child, "inset").Number();
        // Only the position and size matter here, since Layers sets the radii from the child's own
        // attributes.
        Shape inner = shape.Grown(-inset);
        Layers(child, inner);
        continue;
      }
      std::ostringstream text;
      child.print(text, "", pugi::format_raw);
      svg_ += "<g clip-path=\"url(#" + clip + ")\">" + text.str() + "</g>";
    }
  }

  void Body(pugi::xml_node node, const Shape& shape, Words& fill, double darker) {
    std::vector<Tint> colours;
    while (!fill.AtEnd()) colours.push_back(fill.Colour().Darker(darker));
    // The caller has made sure of at least one colour. With one gone here, the division below is
    // never by zero.
    if (colours.size() == 1) return Fill(shape, colours[0].As("fill"));

    std::string stops;
    for (size_t i = 0; i < colours.size(); i++) {
      // The stops are evenly spaced: three colours stand at 0, 0.5 and 1.
      stops +=
          Join("<stop offset=\"", double(i) / double(colours.size() - 1), "\"", colours[i].As("stop"), "/>");
    }
    const std::string id = NextId();
    const std::string angle = Text(node, "angle");
    if (angle == "spot") {
      // Light gathers a little above and left of the middle, and ends in the farthest corner.
      const double x = shape.x + shape.width * 0.42, y = shape.y + shape.height * 0.34;
      // The lower right corner is the farthest, at the remaining 0.58 and 0.66. A frame of 100 by
      // 50 has its centre at 42, 17 and a radius of about 66.7.
      const double radius = std::hypot(shape.width * 0.58, shape.height * 0.66);
      svg_ += Join("<radialGradient id=\"", id, "\" gradientUnits=\"userSpaceOnUse\" cx=\"", x, "\" cy=\"", y,
                   "\" r=\"", radius, "\">", stops, "</radialGradient>");
    } else {
      double top = shape.y, height = shape.height;
      // The gradient runs only between the corners, and its end colours fill the rest. With a
      // height of 100 and radii of 12 and 8 it starts at 12 and is 80 long.
      if (angle == "middle") {
        top += shape.top;
        height -= shape.top + shape.bottom;
      }
      // Degrees turn clockwise from straight up: 90 points right and 180, the default, down. Text
      // that is no number makes stod throw, which ReadFrames reports.
      const double turn = (angle.empty() || angle == "middle" ? 180 : std::stod(angle)) * M_PI / 180;
      const double dx = std::sin(turn), dy = -std::cos(turn);
      // Half the frame's extent along that direction, so the first and last colours just touch its
      // edges or corners: 100 by 40 gives 20 at 180 degrees and 50 at 90.
      const double half = (std::abs(shape.width * dx) + std::abs(height * dy)) / 2;
      const double x = shape.x + shape.width / 2, y = top + height / 2;
      svg_ += Join("<linearGradient id=\"", id, "\" gradientUnits=\"userSpaceOnUse\" x1=\"", x - dx * half,
                   "\" y1=\"", y - dy * half, "\" x2=\"", x + dx * half, "\" y2=\"", y + dy * half, "\">",
                   stops, "</linearGradient>");
    }
    Fill(shape, " fill=\"url(#" + id + ")\"");
  }

  // Corners keep their size. A round thing has no border: it is never stretched.
  static Edges Border(pugi::xml_node node, const Shape& shape, const Edges& outset) {
    const double radius = std::max({shape.top, shape.bottom, 1.0});
    const bool round = shape.width <= 2 * radius && shape.height <= 2 * radius;
    // This is read from the frame itself, not from the one it is like.
    if (round || node.attribute("stretch").as_string() == std::string("no")) return {};
    // At least two units stay free in the middle for stretching: a width of 40 with a radius of 20
    // gives 19 on each side.
    const double across = std::min(radius, shape.width / 2 - 1);
    const double top = std::min(std::max(shape.top, 1.0), shape.height / 2 - 1);
    const double bottom = std::min(std::max(shape.bottom, 1.0), shape.height / 2 - 1);
    // The border counts from the edge of the picture, not of the frame: an outset of 8 and a
    // corner of 12 make 20.
    return {outset.left + across, outset.bottom + bottom, outset.right + across, outset.top + top};
  }

  void Fill(const Shape& shape, const std::string& paint) {
    svg_ += "<path d=\"" + shape.Path() + "\"" + paint + "/>";
  }

  // Everything inside a frame that the same frame, moved down, leaves free.
  void AlongEdge(const Shape& shape, const std::string& clip, double down, double blur, const Tint& tint) {
    // A sharp rectangle so large that its own blurred edge stays outside the clip; a blur of 4
    // puts it 52 units out. Under the even-odd rule the moved shape is a hole in it, and the clip
    // leaves the strip between the two.
    const Shape around = Shape{shape.x, shape.y, shape.width, shape.height}.Grown(3 * blur + 40);
    svg_ += "<g clip-path=\"url(#" + clip + ")\"><path fill-rule=\"evenodd\" d=\"" + around.Path() +
            shape.Moved(down).Path() + "\"" + tint.As("fill") + (blur > 0 ? Blur(around, blur) : "") +
            "/></g>";
  }

  std::string Blur(const Shape& shape, double blur) {
    const std::string id = NextId();
    // The standard filter area is only a tenth larger than the shape and could cut off the blur.
    // With a deviation of half the blur, this leaves four deviations on each side.
    const Shape area = shape.Grown(2 * blur);
    svg_ += Join("<filter id=\"", id, "\" filterUnits=\"userSpaceOnUse\" x=\"", area.x, "\" y=\"", area.y,
                 "\" width=\"", area.width, "\" height=\"", area.height, "\"><feGaussianBlur stdDeviation=\"",
                 blur / 2, "\"/></filter>");
    return " filter=\"url(#" + id + ")\"";
  }

  std::string Clip(const Shape& shape) {
    const std::string id = NextId();
    svg_ += "<clipPath id=\"" + id + "\"><path d=\"" + shape.Path() + "\"/></clipPath>";
    return id;
  }

  // Moving down adds below and takes away above: 10 around and 4 down reach 10 to the sides, 14
  // below and 6 above. Each side keeps its largest value.
  void Reach(double around, double down) {
    reach_.left = std::max(reach_.left, around);
    reach_.right = std::max(reach_.right, around);
    reach_.top = std::max(reach_.top, around - down);
    reach_.bottom = std::max(reach_.bottom, around + down);
  }

  // Ids need to be unique only within one picture, as each is an SVG document of its own.
  std::string NextId() { return "f" + std::to_string(ids_++); }

  const std::map<std::string, pugi::xml_node>& frames_;
  const Palette& palette_;
  std::string svg_;
  Edges reach_;
  int ids_ = 0;
};
}  // namespace

std::vector<Picture> ReadFrames(const std::string& file, const Palette& palette, Problems& problems) {
  pugi::xml_document document;
  if (const auto result = document.load_file(file.c_str()); !result) {
    problems.push_back(file + ": " + result.description());
    return {};
  }
  std::map<std::string, pugi::xml_node> frames;
  // All frames are collected before any is drawn, so one can be like another that comes later. If
  // a name occurs twice the later frame wins. The nodes point into the document, which has to stay
  // alive.
  for (const pugi::xml_node node : document.child("frames").children("frame")) {
    frames[node.attribute("name").value()] = node;
  }
  std::vector<Picture> pictures;
  for (const auto& [name, node] : frames) {
    try {
      Picture picture = FrameDrawing(frames, palette).Draw(node);
      picture.name = "ui/" + name;
      picture.file = file;
      pictures.push_back(std::move(picture));
    } catch (const std::exception& error) {
      problems.push_back(file + ": frame " + name + ": " + error.what());
    }
  }
  return pictures;
}
