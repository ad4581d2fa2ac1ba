#include "tools/tailor/table/rays.h"

Rays::Rays(const std::vector<Surface*>& meshes) {
  for (const Surface* mesh : meshes)
    for (const auto index : mesh->indices) corners_.push_back(mesh->vertices[index].position);
}

void Rays::Add(vec3 a, vec3 b, vec3 c) { corners_.insert(corners_.end(), {a, b, c}); }

float Rays::Look(vec3 from, vec3 way, float reach, bool outwards) const {
  return Find(from, way, reach, outwards).distance;
}

// One device for all; it keeps to the threads of those who ask.
static RTCDevice Device() {
  static const std::unique_ptr<RTCDeviceTy, decltype(&rtcReleaseDevice)> device{
      rtcNewDevice("threads=1,set_affinity=0"), rtcReleaseDevice};
  return device.get();
}

void Rays::Prepare() const {
  scene_.reset(rtcNewScene(Device()));
  rtcSetSceneFlags(scene_.get(), RTC_SCENE_FLAG_CONTEXT_FILTER_FUNCTION);
  RTCGeometry mesh = rtcNewGeometry(Device(), RTC_GEOMETRY_TYPE_TRIANGLE);
  auto* corners = static_cast<vec3*>(rtcSetNewGeometryBuffer(
      mesh, RTC_BUFFER_TYPE_VERTEX, 0, RTC_FORMAT_FLOAT3, sizeof(vec3), corners_.size()));
  std::copy(corners_.begin(), corners_.end(), corners);
  auto* numbers = static_cast<uint32_t*>(rtcSetNewGeometryBuffer(
      mesh, RTC_BUFFER_TYPE_INDEX, 0, RTC_FORMAT_UINT3, 3 * sizeof(uint32_t), corners_.size() / 3));
  for (uint32_t i = 0; i < corners_.size(); ++i) numbers[i] = i;
  rtcCommitGeometry(mesh);
  rtcAttachGeometry(scene_.get(), mesh);
  rtcReleaseGeometry(mesh);
  rtcCommitScene(scene_.get());
}

static void LeaveOutFronts(const RTCFilterFunctionNArguments* arguments) {
  const auto* ray = reinterpret_cast<const RTCRay*>(arguments->ray);
  const auto* hit = reinterpret_cast<const RTCHit*>(arguments->hit);
  if (ray->dir_x * hit->Ng_x + ray->dir_y * hit->Ng_y + ray->dir_z * hit->Ng_z < 0) arguments->valid[0] = 0;
}

Rays::Hit Rays::Find(vec3 from, vec3 way, float reach, bool outwards) const {
  if (corners_.empty()) return {reach};
  std::call_once(isReady_, [this] { Prepare(); });
  RTCIntersectContext context;
  rtcInitIntersectContext(&context);
  if (outwards) context.filter = LeaveOutFronts;
  RTCRayHit look{};
  look.ray = {.org_x = from.x,
              .org_y = from.y,
              .org_z = from.z,
              .tnear = .05f,
              .dir_x = way.x,
              .dir_y = way.y,
              .dir_z = way.z,
              .time = 0,
              .tfar = reach,
              .mask = ~0u};
  look.hit.geomID = RTC_INVALID_GEOMETRY_ID;
  rtcIntersect1(scene_.get(), &context, &look);
  if (look.hit.geomID == RTC_INVALID_GEOMETRY_ID) return {reach};
  return {look.ray.tfar, int(look.hit.primID)};
}
