// What stands above the sea, as smooth water mirrors it: looked up in the picture itself, where the look would go on
// from the water. What the picture doesn't show is missing. Opacity runs from a half for what is far from its image
// to 1 where they meet.
// include: corners areas
#ifdef FRAGMENT
uniform highp sampler2D picture;
uniform highp sampler2D sceneDepth;

// How far ahead the picture ends there.
float AheadAt(vec2 at) {
    float behind = texture(sceneDepth, at).r * 2.0 - 1.0;
    return 1.0 / (clipToWorld[2].w * behind + clipToWorld[3].w);
}

vec2 InPicture(vec4 clip) { return clip.xy / clip.w * 0.5 + 0.5; }

// Nothing where the picture is still empty.
vec3 SolidAt(vec2 at) { return texture(picture, at).rgb * step(texture(sceneDepth, at).r, 0.99999); }

void main() {
    vec3 ray = cameraAhead.xyz + toRightEdge.xyz * (place.x * 2.0 - 1.0) + toTopEdge.xyz * (place.y * 2.0 - 1.0);
    float way = cameraPosition.y / max(-ray.y, 0.001);
    vec4 start = worldToClip * vec4(cameraPosition + ray * way, 1.0);
    vec4 onward = worldToClip * vec4(ray.x, -ray.y, ray.z, 0.0) * way;

    // Steps grow with the way; the last one is then halved to where the look meets something.
    float reached = 0.0, next = 0.03, met = 0.0;
    for (int index = 0; index < 11; ++index) {
        vec4 clip = start + onward * next;
        float within = clip.w - AheadAt(InPicture(clip));
        if (within > 0.0 && within < (next - reached) * way * 1.5 + 0.3) {
            met = 1.0;
            break;
        }
        reached = next;
        next *= 1.55;
    }
    for (int index = 0; index < 3; ++index) {
        float middle = (reached + next) * 0.5;
        vec4 clip = start + onward * middle;
        if (clip.w > AheadAt(InPicture(clip))) next = middle;
        else reached = middle;
    }
    vec2 found = InPicture(start + onward * next);
    // Lines that hang in the air would leave mere dots.
    vec2 beside = vec2(0.0, 5.0 * pixel.y);
    float behind = min(AheadAt(found + beside), AheadAt(found - beside)) - AheadAt(found);
    met *= step(behind, 1.0);
    vec2 inwards = smoothstep(0.0, 0.08, 0.5 - abs(found - 0.5));
    float share = met * step(ray.y, -0.001) * (0.5 + 0.5 * inwards.x * inwards.y * Fade(0.1, 0.9, next));
    vec2 upwards = vec2(0.0, min(600.0 / way, 14.0) * pixel.y); // water draws out what shines
    vec3 image = max(SolidAt(found), max(SolidAt(found + upwards), SolidAt(found - upwards)));
    shown = vec4(image * share, share);
}
#endif
