using VeltEngine;

namespace Orvex.ZUi;

partial class ZModelTalk
{
    /// <summary>Light on the speakers, and how much it counts against that of the world.</summary>
    [Serializable]
    public struct VolumeMixData
    {
        public Color CreatureSunlightColor, CreatureSkylightColor;
        public float creatureSunlight_LowLightIntensity, creatureSkyight_LowLightIntensity, creaturePointlightColorIntensity, MixWeight;
    }
}
