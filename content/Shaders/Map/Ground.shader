// The land and sea of the world map, computed from the position on the ground: sharp from all heights and without seams
// between tiles. art/world/geography.py contains the numbers, and places plants with the same distortion.

uniform vec4 _Island = vec4(0.0, 0.0, 100.0, 0.0);  // x, z, radius
// Three circles per land.
uniform vec4 _ForestX = vec4(0.0);
uniform vec4 _ForestZ = vec4(0.0);
uniform vec4 _ForestRadius = vec4(0.0);
uniform vec4 _DesertX = vec4(0.0);
uniform vec4 _DesertZ = vec4(0.0);
uniform vec4 _DesertRadius = vec4(0.0);
uniform vec4 _SnowX = vec4(0.0);
uniform vec4 _SnowZ = vec4(0.0);
uniform vec4 _SnowRadius = vec4(0.0);

const vec3 kMeadow = vec3(183, 227, 170) / 255.0;
const vec3 kForest = vec3(165, 221, 166) / 255.0;
const vec3 kDesert = vec3(240, 224, 181) / 255.0;
const vec3 kSnow = vec3(228, 240, 246) / 255.0;
const vec3 kShore = vec3(143, 205, 176) / 255.0;
const vec3 kBank = vec3(95, 169, 138) / 255.0;
const vec3 kShallows = vec3(196, 234, 240) / 255.0;
// The background colour of the map camera.
const vec3 kSea = vec3(169, 220, 235) / 255.0;

vec2 Wave(vec2 turns) {
    vec2 along = fract(turns) * 2.0 - 1.0;
    return 4.0 * along * (1.0 - abs(along));
}

vec2 Bent(vec2 place) {
    vec2 aslant = place.yx + vec2(0.6, -0.6) * place;
    return place + 150.0 * Wave(place.yx / vec2(1700.0, 1900.0)) + 45.0 * Wave(aslant / vec2(410.0, 370.0)) +
           1.6 * Wave(aslant / vec2(23.0, 19.0));
}

// Returns the distance to the edge of the nearest of three circles, positive inside.
float Depth(vec2 place, vec4 x, vec4 z, vec4 radius) {
    vec3 right = place.x - x.xyz;
    vec3 up = place.y - z.xyz;
    vec3 depth = radius.xyz - sqrt(right * right + up * up);
    return max(depth.x, max(depth.y, depth.z));
}

float Cover(float depth, float pixel) { return clamp(depth / pixel + 0.5, 0.0, 1.0); }

// Adds a land with a half-transparent border, which has the same width on the screen from all heights.
vec3 WithLand(vec3 below, vec3 land, float depth, float pixel) {
    return mix(below, land, 0.4 * Cover(depth + 14.0 * pixel, pixel) + 0.6 * Cover(depth, pixel));
}

// Lighter (1) and darker (-1) areas of about `size`. Fades them out before they become too small.
float Patches(vec2 place, float size, float pixel) {
    vec2 turns = vec2(place.x + 0.4 * place.y, place.y - 0.3 * place.x) / size;
    vec2 wave = Wave(turns + 0.23 * Wave(turns.yx * vec2(0.61, 0.43) + 0.17));
    float level = wave.x + wave.y;
    float step = 9.0 * pixel / size;
    return (Cover(level - 0.75, step) - Cover(-level - 0.95, step)) * smoothstep(90.0, 260.0, size / pixel);
}

vec4 Shade() {
    vec2 place = worldPosition.xz;
    // Towards the viewer the ground is foreshortened, so a pixel covers more of it.
    float pixel = 1.3 * abs(dFdx(place.x));
    vec2 bent = Bent(place);

    vec3 land = WithLand(kMeadow, kForest, Depth(bent, _ForestX, _ForestZ, _ForestRadius), pixel);
    land = WithLand(land, kDesert, Depth(bent, _DesertX, _DesertZ, _DesertRadius), pixel);
    land = WithLand(land, kSnow, Depth(bent, _SnowX, _SnowZ, _SnowRadius), pixel);
    float light = Patches(place, 13.0, pixel) + Patches(place, 150.0, pixel) + Patches(bent, 1900.0, pixel);
    land += light * vec3(0.022, 0.014, 0.016);

    float inland = _Island.z - distance(place, _Island.xy);
    land = mix(kShore, land, Cover(inland - 9.0 * pixel, pixel));
    // The island is raised, so its near side shows a bank.
    float underBank = _Island.z - distance(place + vec2(0.0, 30.0 * pixel), _Island.xy);
    float shallow = Cover(underBank + 16.0 * pixel, pixel) + Cover(inland + 380.0, pixel) + Cover(inland + 640.0, pixel);
    vec3 sea = mix(mix(kSea, kShallows, shallow / 3.0), kBank, Cover(underBank, pixel));
    return vec4(mix(sea, land, Cover(inland, pixel)), 1.0);
}
