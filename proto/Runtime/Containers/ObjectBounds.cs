namespace Zproto;

/// <summary>Where the members of an object end, and those of the object around it.</summary>
public readonly record struct ObjectBounds(int End, int OuterEnd);
