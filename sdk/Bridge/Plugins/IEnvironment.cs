using VeltEngine;

namespace Halvor.Plugins;

/// <summary>A plugin that may refuse to run where the program runs.</summary>
public interface IEnvironment
{
    VeltTask<bool> CheckEnvironment();
}
