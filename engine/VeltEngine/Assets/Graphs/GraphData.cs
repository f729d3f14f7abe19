using MemoryPack;

namespace VeltEngine;

/// <summary>Stored objects and how they refer to each other: the form of templates, scenes and data assets.</summary>
[MemoryPackable]
sealed partial class GraphData
{
    /// <summary>Classes of components, data assets and records that occur.</summary>
    public GraphClass[] Classes = [];

    /// <summary>Scene objects, parents first. Data assets have none.</summary>
    public GraphNode[] Nodes = [];

    /// <summary>Components in stored order, or the data asset followed by what it owns.</summary>
    public GraphPart[] Parts = [];

    /// <summary>Assets that fields refer to.</summary>
    public AssetKey[] Assets = [];
}

/// <summary>The fields that a class had when the content was built, each with the form of its values.</summary>
[MemoryPackable]
sealed partial record GraphClass([property: WholeText] string Name, GraphField[] Fields);

[MemoryPackable]
sealed partial record GraphField([property: WholeText] string Name, [property: WholeText] string Form);

/// <param name="Parent">-1 for a root.</param>
[MemoryPackable]
sealed partial record GraphNode([property: WholeText] string Name, int Parent, int Layer, [property: WholeText] string Tag, bool Active, bool HasRect);

/// <param name="Node">-1 for data.</param>
/// <param name="Values">For each field of the class a length of 7 bits a byte, 0 where the constructor's value stays, and the value.</param>
[MemoryPackable]
sealed partial record GraphPart(int Class, int Node, byte[] Values);
