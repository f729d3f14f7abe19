namespace Halvor.Rendering;

/// <summary>Tints the light on characters: by the scene's colour, or by that of timelines while one has a say.</summary>
public sealed class CreatureGlobalIllumination : VeltBehaviour
{
    static readonly int color = Shader.PropertyId("_creatureLightColor");

    /// <summary>The scene's colour has to be set again. Others may change it afterwards.</summary>
    static bool OnceToggle = true;

    public Color creatureLightColor = Color.White;

    public static Color TimeLineColor { get; set; } = Color.White;
    public static bool TimeLineActive { get; set; }

    public static void SetCreatureLightColor(Color light) => Shader.SetGlobalColor(color, light);

    public static void InitCreatureLightColor() => SetCreatureLightColor(Color.White);

    public void TimelineLight(bool active)
    {
        if (active)
            SetCreatureLightColor(TimeLineColor);
        else if (OnceToggle)
            SetCreatureLightColor(creatureLightColor);
        OnceToggle = active;
    }

    protected override void OnEnable()
    {
        OnceToggle = true;
        TimelineLight(TimeLineActive);
    }

    protected override void Update() => TimelineLight(TimeLineActive);

    protected override void OnDisable() => InitCreatureLightColor();
}
