// Lays the interface over the 3D picture. Both have the viewport's size.
in vec2 v_spot;
uniform sampler2D u_world;
uniform sampler2D u_interface;
out vec4 o_colour;

void main()
{
    vec2 spot = v_spot * 0.5 + 0.5;
    vec4 over = texture(u_interface, spot);
    o_colour = vec4(over.rgb + texture(u_world, spot).rgb * (1.0 - over.a), 1.0);
}
