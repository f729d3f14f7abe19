using Newtonsoft.Json;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>Content that the game cannot do without.</summary>
public sealed class NecessaryConfig
{
    public NecessaryGroup[] Groups = [];

    public static NecessaryConfig? Load() =>
        BuiltIn.Load<LoadedText>("necessary") is { } text ? JsonConvert.DeserializeObject<NecessaryConfig>(text.Text) : null;
}
