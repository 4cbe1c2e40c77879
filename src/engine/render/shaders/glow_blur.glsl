// keywords: FIRST
// include: full_screen
#ifdef FRAGMENT
uniform sampler2D picture;
uniform vec4 _Step; // between the points that are mixed

vec3 At(float steps) {
    vec3 colour = texture(picture, place + _Step.xy * steps).rgb;
#ifdef FIRST
    // Only what is brighter than a lit white wall glows, and no rosy sky.
    colour *= max(smoothstep(0.65, 0.95, colour.g), Fade(0.2, 0.4, colour.b));
    colour *= smoothstep(0.94, 1.0, max(colour.r, max(colour.g, colour.b)));
#endif
    return colour;
}

void main() {
    vec3 sum = At(0.0) * 0.28 + (At(-1.4) + At(1.4)) * 0.26 + (At(-3.3) + At(3.3)) * 0.1;
    shown = vec4(sum, 1.0);
}
#endif
