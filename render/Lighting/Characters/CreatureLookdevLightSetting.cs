/*
 * Ties five child buttons to five colours, so that a click passes its colour to
 * CreatureGlobalIllumination.
 */
using VeltEngine.UI;

namespace Halvor.Rendering;

/// <summary>Five buttons that show characters in the light of five times of day.</summary>
public sealed class CreatureLookdevLightSetting : VeltBehaviour
{
    public Color EarlyMorningColor = new(0.7f, 0.6f, 0.86f), MorningColor = new(0.91f, 0.75f, 0.65f), HighNoonColor = new(1.127f, 1.09f, 1.005f), SunsetColor = new(1, 0.81f, 0.7f),
        NightColor = new(0.53f, 0.69f, 1.1f);

    protected override void Start()
    {
        Bind("EarlyMorning", EarlyMorningColor);
        Bind("Morning", MorningColor);
        Bind("HighNoon", HighNoonColor);
        Bind("Sunset", SunsetColor);
        Bind("Night", NightColor);

        // A child that is missing or has no Button is skipped. Each listener keeps the colour that
        // its field had at Start, so later edits of the fields don't reach it.
        void Bind(string button, Color color) => Transform.Find(button)?.GetComponent<Button>()?.OnClick.AddListener(() => SetLookdevColor(color));
    }

    public void SetLookdevColor(Color color) => CreatureGlobalIllumination.SetCreatureLightColor(color);
}
