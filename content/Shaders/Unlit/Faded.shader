// An image in pale grey, for things that the player does not have yet.

const vec3 kBrightness = vec3(0.24, 0.5, 0.1);
const vec3 kHaze = vec3(0.16, 0.18, 0.22);

vec4 Shade() {
    vec4 image = Texel(uv) * color;
    return vec4(kHaze + dot(image.rgb, kBrightness), image.a);
}
