/*
 * Holds the settings and state of an effect, with its parts sorted into five grades. The arrays
 * for parts, player-only parts, distances and particle systems have one entry per grade, so the
 * index of a grade must mean the same in each.
 */
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZEffect;

/// <summary>The parts of an effect as its makers sort them, by grades.</summary>
public sealed class EffectBinder : VeltBehaviour
{
    public const string PLAYER_ONLY_NAME = "playeronly";

    /// <summary>
    /// Lookups are case-sensitive, so a name has to be in lower case to be found.
    /// </summary>
    public static Dictionary<string, int> bindingIndexDic_ = new() { ["verylow"] = 0, ["low"] = 1, ["middle"] = 2, ["high"] = 3, ["veryhigh"] = 4 };

    public bool visible_ = true;
    public float speed_ = 1;
    public bool culling_, isEffectPlaying_, useCustomPositionWS_, isBelongPlayer_, valid_, isCutsEffect_, useRootPosition_, IsIcon;
    public long token_;
    public uint gradeMask_, renderingLayer_ = ZRenderingLayerUtils.RENDERING_LAYER_MASK_DEFAULT;
    public EMagicEffectType EffectType;
    public Vector3 lastPositionWS_;
    public TimelineDirector? director_;
    public Transform?[] playerOnlys_ = new Transform?[5], grades_ = new Transform?[5];
    /// <summary>
    /// The values fall as the grade rises, so this order has to match that of the grades.
    /// </summary>
    public float[] gradeDistances_ = [64, 48, 32, 16, 8];
    public PsList[] gradePs_ = [new(), new(), new(), new(), new()];
    public List<Renderer> rendererList_ = [];
    public bool isGoNotFromPool_;

    public bool UseRootPosition => useRootPosition_;
    public long Token { get => token_; set => token_ = value; }
    public bool IsCutsEffect => isCutsEffect_;
    public bool IsIconEffect => IsIcon;
    public float[] GradeDistances => gradeDistances_;
    public Transform?[] Grades => grades_;
}
