using Halvor;
using Orvex.ZGame;

namespace Magic;

/// <summary>How the bullet of a preview flies.</summary>
public sealed record MagicBulletRunInfo(BulletRunTableBase? RunTable, PathItem? BulletPathItem);

/// <summary>What the bullet of a preview strikes.</summary>
public sealed record MagicBulletShapeInfo(BulletShapeTableBase? ShapeTable);
