// An image without colours, for things that cannot be used now.

const vec3 kBrightness = vec3(0.299, 0.587, 0.114);

vec4 Shade() {
    vec4 image = Texel(uv) * color;
    return vec4(vec3(dot(image.rgb, kBrightness)), image.a);
}
