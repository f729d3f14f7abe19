/*
 * Carries the settings of one sound rule as plain serializable data, without logic of its own.
 */
namespace Orvex.ZGame;

[Serializable]
public sealed class ZPlayBaseAnimEventAudioRuleItem
{
    public PlayAnimAudioRuleTypeMask PlayRule;
    public List<string> RandomAudioPools = [];
    public string ParamString = "";
    public float RandomMin = 3, RandomMax = 10, Weight = 0.4f;
}
