// A ring or a spiral with up to five coloured notches. Radii and width are shares of the picture's half size; places on
// the track run from 0 at its start to 1 at its end.
// include: canvas_parts
#ifdef VERTEX
void main() { PlaceOnCanvas(vertexPosition); }
#else
uniform float _StartRadius;
uniform float _EndRadius;
uniform float _TrackWidth;
uniform float _TotalDegrees;
uniform float _StartDegrees;
uniform float _Direction; // 1 against the clock, -1 with it
uniform float _notch1_start, _notch1_end, _notch1_opacity;
uniform float _notch2_start, _notch2_end, _notch2_opacity;
uniform float _notch3_start, _notch3_end, _notch3_opacity;
uniform float _notch4_start, _notch4_end, _notch4_opacity;
uniform float _notch5_start, _notch5_end, _notch5_opacity;
uniform vec4 _notch1_color, _notch2_color, _notch3_color, _notch4_color, _notch5_color;

vec4 Notched(vec4 under, float along, float start, float end, float opacity, vec4 paint) {
    float inside = step(start, along) * step(along, end) * step(start + 0.00001, end);
    return mix(under, vec4(paint.rgb, 1.0), inside * opacity * paint.a);
}

void main() {
    vec2 place = (uv - 0.5) * 2.0;
    float radius = length(place);
    float turned = mod(degrees(atan(place.y, place.x)) * _Direction - _StartDegrees, 360.0);
    float off = 10.0, along = 0.0;
    for (float turn = 0.0; turn < 6.0; turn += 1.0) {
        float here = (turned + turn * 360.0) / _TotalDegrees;
        float away = abs(radius - mix(_StartRadius, _EndRadius, here));
        if (here <= 1.0 && away < off) {
            off = away;
            along = here;
        }
    }
    float blur = fwidth(radius);
    float cover = 1.0 - smoothstep(_TrackWidth * 0.5 - blur, _TrackWidth * 0.5, off);
    vec4 track = vec4(texture(picture, uv).rgb, 1.0) * vec4(vec3(0.75), 0.55);
    track = Notched(track, along, _notch1_start, _notch1_end, _notch1_opacity, _notch1_color);
    track = Notched(track, along, _notch2_start, _notch2_end, _notch2_opacity, _notch2_color);
    track = Notched(track, along, _notch3_start, _notch3_end, _notch3_opacity, _notch3_color);
    track = Notched(track, along, _notch4_start, _notch4_end, _notch4_opacity, _notch4_color);
    track = Notched(track, along, _notch5_start, _notch5_end, _notch5_opacity, _notch5_color);
    ShowOnCanvas(vec4(track.rgb, track.a * cover));
}
#endif
