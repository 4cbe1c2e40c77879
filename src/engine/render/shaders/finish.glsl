// keywords: SMOOTH_EDGES ABERRATION VIGNETTE BLOOM MOTION_BLUR TINT
BETWEEN vec2 place;

#ifdef VERTEX
void main() {
    vec2 corner = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 2.0;
    place = corner;
    gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
}
#else
uniform sampler2D picture;
uniform sampler2D mask; // what glows, blurred
uniform float _EdgeSteps;
uniform float _Aberration;
uniform float _Vignette;
uniform float _Bloom;
uniform float _MotionBlur;
uniform vec4 _Tint; // a: how strong

#ifdef SMOOTH_EDGES
// Green alone tells edges apart.
float Brightness(vec2 at) { return texture(picture, at).g; }
float Exactly(ivec2 at) { return texelFetch(picture, clamp(at, ivec2(0), ivec2(pixel.zw) - 1), 0).g; }

// Where a slanted edge makes steps, points near a step's end take a share of the neighbour across the edge.
vec2 AcrossEdge(vec2 at) {
    ivec2 texel = ivec2(at * pixel.zw);
    float here = Exactly(texel);
    float above = Exactly(texel + ivec2(0, 1)), below = Exactly(texel - ivec2(0, 1));
    float left = Exactly(texel - ivec2(1, 0)), right = Exactly(texel + ivec2(1, 0));
    float highest = max(here, max(max(above, below), max(left, right)));
    float lowest = min(here, min(min(above, below), min(left, right)));
    vec2 shift = vec2(0.0);
    if (highest - lowest > max(0.04, highest * 0.12)) {
        bool isLevel = abs(above + below - 2.0 * here) > abs(left + right - 2.0 * here);
        float onward = isLevel ? above : right, back = isLevel ? below : left;
        float side = abs(onward - here) > abs(back - here) ? 1.0 : -1.0;
        float across = side > 0.0 ? onward : back;
        vec2 step = isLevel ? vec2(pixel.x, 0.0) : vec2(0.0, pixel.y);
        vec2 towards = (isLevel ? vec2(0.0, pixel.y) : vec2(pixel.x, 0.0)) * side;
        float edge = (here + across) * 0.5, threshold = abs(across - here) * 0.25;
        float first = 1.0, second = 1.0, firstEnd = 0.0, secondEnd = 0.0;
        for (; first < _EdgeSteps; first += 1.0 + floor(first * 0.4)) {
            firstEnd = Brightness(at + towards * 0.5 - step * first) - edge;
            if (abs(firstEnd) > threshold) break;
        }
        for (; second < _EdgeSteps; second += 1.0 + floor(second * 0.4)) {
            secondEnd = Brightness(at + towards * 0.5 + step * second) - edge;
            if (abs(secondEnd) > threshold) break;
        }
        float nearest = min(first, second);
        float end = first < second ? firstEnd : secondEnd;
        bool isOurs = (end < 0.0) != (here < edge);
        float share = isOurs ? 0.5 - (nearest - 0.5) / (first + second - 1.0) : 0.0;
        // Corners, and edges that are steps all along, differ from most of what is around them.
        float apart = abs((above + below + left + right) * 0.25 - here) / (highest - lowest);
        shift = towards * max(share, Square(smoothstep(0.0, 1.0, apart)) * 0.75);
    }
    return at + shift;
}
#endif

void main() {
    vec2 at = place;
    vec2 fromMiddle = place - 0.5;
#ifdef SMOOTH_EDGES
    at = AcrossEdge(at);
#endif
    vec3 colour = texture(picture, at).rgb;
#ifdef ABERRATION
    vec2 apart = fromMiddle * dot(fromMiddle, fromMiddle) * _Aberration * 0.09;
    colour.r = texture(picture, at - apart).r;
    colour.b = texture(picture, at + apart).b;
#endif
#ifdef MOTION_BLUR
    vec2 rush = fromMiddle * dot(fromMiddle, fromMiddle) * _MotionBlur * 0.12;
    colour = (colour + texture(picture, at - rush).rgb + texture(picture, at - rush * 2.0).rgb) / 3.0;
#endif
#ifdef BLOOM
    colour += texture(mask, place).rgb * _Bloom;
#endif
#ifdef TINT
    colour = mix(colour, dot(colour, vec3(0.3, 0.59, 0.11)) * _Tint.rgb * 1.6, _Tint.a);
#endif
#ifdef VIGNETTE
    colour *= 1.0 - _Vignette * smoothstep(0.12, 0.62, dot(fromMiddle, fromMiddle) * 1.3);
#endif
    shown = vec4(colour, 1.0);
}
#endif
