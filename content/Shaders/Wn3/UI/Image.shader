// An image blended with _MaskColor where _Mask covers it. Without a mask and its colour the image is unchanged. With
// the keyword UNMASKED the mask is not read.
#pragma keywords MULTIPLY OVERLAY UNMASKED
#pragma tints Texture

uniform sampler2D _Mask;
uniform vec4 _MaskColor = vec4(1.0, 1.0, 1.0, 0.0);

vec3 Blended(vec4 image, vec3 paint) {
#ifdef OVERLAY
    vec3 darkened = 2.0 * image.rgb * paint;
    vec3 lightened = image.a - 2.0 * (image.a - image.rgb) * (1.0 - paint);
    return mix(darkened, lightened, step(0.5 * image.a, image.rgb));
#else
    return image.rgb * paint;
#endif
}

vec4 Shade() {
    vec4 image = Texel(uv);
#ifdef UNMASKED
    return image * color;
#else
    float cover = texture(_Mask, uv).a * _MaskColor.a;
    return vec4(mix(image.rgb, Blended(image, _MaskColor.rgb), cover), image.a) * color;
#endif
}
