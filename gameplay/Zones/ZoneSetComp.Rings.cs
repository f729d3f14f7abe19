using VeltEngine;
using ZPhysx.Velt;

namespace Orvex.ZGame;

// A wall in the form of a ring consists of boxes.
partial class ZoneSetComp
{
    const int FewestWalls = 3, MostWalls = 500;

    /// <param name="root">in the middle of the ring, on the ground</param>
    void createRingAirWall(Transform root, float rOut, float rIn, float height, int layer)
    {
        // About one for every two metres.
        var count = (int)Math.Clamp(MathF.PI * rIn, FewestWalls, MostWalls);
        var half = MathF.PI / count;
        var size = new Vector3(2 * MathF.Tan(half) * rIn, height, rOut - rIn);
        var distance = (rOut + rIn) / 2;
        for (var i = 0; i < count; i++)
        {
            var rotation = Quaternion.AngleAxis(2 * half * i * Mathf.Rad2Deg, Vector3.Up);
            var wall = new Scenode("ring_air_wall") { Layer = layer };
            wall.Transform.SetPositionAndRotation(root.Position + rotation * Vector3.Forward * distance + Vector3.Up * (height / 2), rotation);
            wall.Transform.LocalScale = size;
            wall.Transform.SetParent(root, true);
            wall.AddComponent<BoxColliderProxy>();
            parts_.Add(wall);
        }
    }
}
