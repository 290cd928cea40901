global using System.Globalization;
global using Engine.Documents;
global using Engine.Loading;
global using Engine.Objects;
global using Engine.Runtime;
