namespace Orvex.ZGame;

/// <summary>
/// What entities and models are asked by name. Most of it reads or writes one component and is generated; what does more is in
/// the files beside this one.
/// </summary>
public static partial class EntityAttrExtensions;
