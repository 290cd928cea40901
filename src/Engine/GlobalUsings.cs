global using Engine.Documents;
global using Engine.Loading;
global using Engine.Numerics;
global using Engine.Objects;
global using Engine.Runtime;
