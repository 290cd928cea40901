// Soft quads: lamp glows, blob shadows, particles.
layout(location = 0) in vec3 a_position;
layout(location = 1) in vec3 a_spot;       // xy from -1 to 1, z = SoftShape
layout(location = 2) in vec4 a_paint;      // as displayed, premultiplied
uniform mat4 u_view_projection;
uniform float u_colourfulness;
out vec3 v_spot;
flat out vec4 v_paint;

void main()
{
    v_spot = a_spot;
    v_paint = vec4(mix(vec3(dot(a_paint.rgb, vec3(0.3, 0.55, 0.15))), a_paint.rgb, u_colourfulness), a_paint.a);
    gl_Position = u_view_projection * vec4(a_position, 1.0);
}
