using System.Text;

namespace VeltEngine;

/// <summary>Names a stretch of a frame for tools that look at it.</summary>
public sealed class ProfilingSampler(string name)
{
    public string Name => name;

    internal byte[] Label { get; } = Encoding.UTF8.GetBytes(name);
}
