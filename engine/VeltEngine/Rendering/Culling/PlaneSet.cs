using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>Up to ten planes in place.</summary>
[InlineArray(Most)]
internal struct PlaneSet
{
    public const int Most = 10;

    Plane first;
}
