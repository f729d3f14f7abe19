namespace Orvex.ZGame;

/// <summary>A curve from one point over a second one to a third.</summary>
/// <param name="s">the first point, and <paramref name="e"/> the third</param>
/// <param name="c1">leads the curve out of the first point, as <paramref name="c2"/> leads it into the third</param>
/// <param name="e1">beside the second point, towards the first; <paramref name="e2"/> lies on the other side</param>
/// <param name="a">where the line from <paramref name="c"/> through the second point meets that between the leading points</param>
/// <param name="c">on the straight way from the first point to the third</param>
public readonly record struct CubicBezierCurve(Vector2 s, Vector2 e, Vector2 c1, Vector2 c2, Vector2 e1, Vector2 e2, Vector2 a, Vector2 c);
