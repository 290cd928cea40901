namespace Engine.Documents;

/// <summary>
/// Opens a non-public field or property to documents and cloning. Public fields and properties with a public setter are
/// authored without it. Names match whatever their case, and without a leading underscore.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>Hides a public member from documents and cloning: it is derived from others, or is state of the running game.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotAuthoredAttribute : Attribute;

/// <summary>The list or dictionary that takes the child elements which name no member, so that documents need no wrapper for it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ItemsAttribute : Attribute;
