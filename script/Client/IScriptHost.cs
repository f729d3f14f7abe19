using VeltEngine;

namespace Orvex;

/// <summary>What the scripts need of the client around them.</summary>
public interface IScriptHost
{
    /// <summary>The object that lives as long as the game.</summary>
    Scenode GameRoot { get; }

    /// <summary>The text of a script module by its path with slashes, or null.</summary>
    byte[]? ReadScript(string path);

    /// <summary>A resource file as it is, or null.</summary>
    Stream? OpenFile(string name);
}
