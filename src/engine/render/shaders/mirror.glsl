// What stands above the sea, as smooth water mirrors it: looked up in the picture itself, where the look would go on
// from the water. What the picture doesn't show is missing. Opacity runs from a half for what is far from its image
// to 1 where they meet.
// include: corners
BETWEEN vec3 towards;     // a look's way: z is how far ahead it leads, xy the place in the picture times that
BETWEEN vec3 onwards;     // the same from the water on
BETWEEN float sinks;      // the look, as a share of the eye's height
flat BETWEEN vec2 depths; // what turns those of the picture into 1 / metres ahead
flat BETWEEN float point; // how high one is, as a share of the picture

#ifdef VERTEX
vec3 Clip(vec3 direction) {
    vec4 clip = worldToClip * vec4(direction, 0.0);
    return vec3(0.5 * (clip.xy + clip.w), clip.w);
}

void main() {
    vec2 corner = Corner() * 2.0 - 1.0;
    vec3 ray = cameraAhead.xyz + toRightEdge.xyz * corner.x + toTopEdge.xyz * corner.y;
    towards = Clip(ray);
    onwards = Clip(vec3(ray.x, -ray.y, ray.z));
    sinks = -ray.y / max(cameraPosition.y, 0.001); // below the water none is found
    depths = vec2(2.0 * clipToWorld[2].w, clipToWorld[3].w - clipToWorld[2].w);
    point = pixel.y;
    gl_Position = vec4(corner, 0.0, 1.0);
}
#else
uniform sampler2D picture;
uniform sampler2D sceneDepth;

vec2 InPicture(vec3 place) { return place.xy * (1.0 / place.z); }

// 1 / how far ahead the picture ends there.
float NearnessAt(vec2 at) { return texture(sceneDepth, at).r * depths.x + depths.y; }

// Nothing where the picture is still empty.
vec3 SolidAt(vec2 at) { return texture(picture, at).rgb * step(texture(sceneDepth, at).r, 0.99999); }

void main() {
    float way = 1.0 / max(sinks, 1e-4);

    // Steps grow with the way, up to the farthest; the last one is then halved to where the look meets something.
    float reached = 0.0, next = farthestImage / 80.0, met = 0.0;
    for (int index = 0; index < 11; ++index) {
        vec3 place = towards + onwards * next;
        float ahead = place.z * way, nearness = NearnessAt(InPicture(place));
        if (ahead * nearness > 1.0 && (ahead - (next - reached) * way * 1.5 - 0.3) * nearness < 1.0) {
            met = 1.0;
            break;
        }
        reached = next;
        next *= 1.55;
    }
    for (int index = 0; index < 3; ++index) {
        float middle = (reached + next) * 0.5;
        vec3 place = towards + onwards * middle;
        if (place.z * way * NearnessAt(InPicture(place)) > 1.0) next = middle;
        else reached = middle;
    }
    vec2 found = InPicture(towards + onwards * next);
    // Lines that hang in the air would leave mere dots.
    vec2 beside = vec2(0.0, 5.0 * point);
    float behind = 1.0 / max(NearnessAt(found + beside), NearnessAt(found - beside)) - 1.0 / NearnessAt(found);
    met *= step(behind, 1.0);
    vec2 inwards = smoothstep(0.0, 0.08, 0.5 - abs(found - 0.5));
    float share = met * step(1e-4, sinks) * (0.5 + 0.5 * inwards.x * inwards.y * Fade(0.1, 0.9, next));
    vec2 upwards = vec2(0.0, min(600.0 / way, 14.0) * point); // water draws out what shines
    vec3 image = max(SolidAt(found), max(SolidAt(found + upwards), SolidAt(found - upwards)));
    shown = vec4(image * share, share);
}
#endif
