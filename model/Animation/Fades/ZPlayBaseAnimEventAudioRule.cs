using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Which sounds the events of a clip begin.</summary>
public sealed class ZPlayBaseAnimEventAudioRule : DataAsset
{
    public VeltObject? BindClip;
    public Dictionary<string, ZPlayBaseAnimEventAudioRuleItem> Rules = [];
}
