using VeltEngine;

namespace VeltContent.Graphs;

/// <summary>Finds what the texts in fields of engine objects mean.</summary>
interface IReferences
{
    /// <exception cref="FormatException">The text leads nowhere.</exception>
    (GraphTarget Target, int Index) Find(string text, Type wanted);
}
