using Orvex.Hud;

namespace Orvex.ZGame;

/// <summary>One line, bar or sign that somebody's plate may have, and where in the layout it goes.</summary>
readonly record struct HudShowInfo(HudLayoutGroups Groups, bool IsShow, string Content);
