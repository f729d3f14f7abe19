using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>In which states templates play faster or slower than usual, and begin more or less softly.</summary>
public sealed class ZAnimStateSpecialConfig : DataAsset
{
    public List<TmplConfig> TplList = [];

    [Serializable]
    public sealed class TmplConfig
    {
        /// <summary>The template's.</summary>
        public string TplName = "";
        public List<BaseStateConfig> Base = [];
        public List<UpperStateConfig> Upper = [];
    }

    public abstract class StateConfig
    {
        /// <summary>-1 for the usual one.</summary>
        public float Speed = -1, Fade = -1;
    }

    [Serializable]
    public sealed class BaseStateConfig : StateConfig
    {
        public EAnimBase State = EAnimBase.EIdle;
    }

    [Serializable]
    public sealed class UpperStateConfig : StateConfig
    {
        public EAnimUpper State = EAnimUpper.EBehit;
    }
}
