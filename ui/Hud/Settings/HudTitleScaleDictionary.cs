/*
 * Maps title types to float values and adds nothing to Dictionary.
 */
namespace Orvex.Hud;

public sealed class HudTitleScaleDictionary : Dictionary<EHudTitleType, float>;
