/*
 * Maps title types to Vector3 values and adds nothing to Dictionary.
 */
namespace Orvex.Hud;

public sealed class HudSizeDictionary : Dictionary<EHudTitleType, Vector3>;
