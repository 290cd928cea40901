in vec3 v_spot;
flat in vec4 v_paint;
out vec4 o_colour;

void main()
{
    float r = clamp(1.0 - length(v_spot.xy), 0.0, 1.0);
    float cover = v_spot.z < 0.5 ? r * r * (0.35 + 0.65 * r * r)
                : v_spot.z < 1.5 ? smoothstep(0.0, 0.75, r)
                : v_spot.z < 2.5 ? smoothstep(0.0, 0.12, r)
                : 1.0;
    o_colour = v_paint * cover;
}
