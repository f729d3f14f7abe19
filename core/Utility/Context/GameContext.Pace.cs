/*
 * Keeps the pace of frames and of loading; the setters of FrameRate and
 * BackgroundLoadingHighPriority pass changes on to the engine.
 */
using VeltEngine;

namespace Orvex.Core;

partial class GameContext
{
    /// <summary>
    /// The engine hears of a rate only through the setter, not of this starting value.
    /// </summary>
    static int frameRate_ = 30;
    static bool backgroundLoadingHighPriority_;

    /// <summary>Raised when loading goes before everything else, and when that is over.</summary>
    public static event Action<bool>? OnChangeLoadingPriority;

    public static int FrameRate
    {
        get => frameRate_;
        set => Application.TargetFrameRate = frameRate_ = value;
    }

    public static float FrameTime => 1f / FrameRate;

    /// <summary>
    /// Independent of LogicFrameTime: whoever changes one must set the other too.
    /// </summary>
    public static int LogicFrameRate { get; set; } = 30;
    public static float LogicFrameTime { get; set; } = 1f / 30;

    public static bool BackgroundLoadingHighPriority
    {
        get => backgroundLoadingHighPriority_;
        set
        {
            if (backgroundLoadingHighPriority_ == value)
                return;
            backgroundLoadingHighPriority_ = value;
            Application.BackgroundLoadingPriority = value ? BackgroundPriority.High : BackgroundPriority.BelowNormal;
            // Raised last, so listeners already find the new value here and in the engine.
            OnChangeLoadingPriority?.Invoke(value);
        }
    }
}
