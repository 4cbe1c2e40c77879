// The light of lamps on the sea.
#ifdef LAMPS
BETWEEN vec4 lampLight; // that arrives there; a: how much of it is of beams

#ifdef VERTEX
// How much of a beam arrives. It is soft at its sides, and fades far ahead.
float BeamOn(vec3 towards, int lamp) {
    float edge = lampDirections[lamp].w;
    float inwards = (-dot(lampDirections[lamp].xz, normalize(towards.xz)) - edge) / (1.0 - edge);
    float near = max(1.0 - 0.62 * length(towards) * sqrt(lampPlaces[lamp].w), 0.0);
    return Square(smoothstep(-1.0, 0.9, inwards)) * near * near;
}

// After the ripples, on which it glints. Lamps that throw beams come first.
void PlaceLampLight(vec3 place) {
    vec4 beams = vec4(0.0), glow = vec4(0.0);
    for (int lamp = 0; lamp < lampCount.x; ++lamp) {
        vec3 towards = lampPlaces[lamp].xyz - place;
        float near = Square(max(1.0 - dot(towards, towards) * lampPlaces[lamp].w, 0.0));
        vec2 share = lamp < lampCount.y ? vec2(BeamOn(towards, lamp), 0.0) : vec2(0.0, near);
        beams += lampsOnWater[lamp] * share.x;
        glow += lampsOnWater[lamp] * share.y;
    }
    lampLight = beams / (0.6 + beams.a) + glow; // no wall of water before the bow may blind
    rippleLight += vec3(1.1, 0.7, 0.15) * ((1.0 - roughness) * lampLight.a);
    rippleSize += 0.4 * lampLight.a;
}
#else
// Where a beam is weak the water shines green by it, for dim gold on blue would be brown. turned is how well the face
// catches it.
vec3 BeamsInWater(float turned) {
    float arriving = lampLight.a * turned;
    arriving /= 1.0 + 0.55 * arriving;
    return arriving * (vec3(0.01, 0.34, 0.44) + arriving * arriving * vec3(2.4, 1.1, 0.0));
}

vec3 LampsOnFoam() { return lampLight.rgb + vec3(0.55, 0.62, 0.2) * lampLight.a; }
#endif
#endif
