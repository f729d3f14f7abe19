/*
 * Picks the terrain item whose trigger area holds the main camera and gives its pictures and
 * measures to the shaders. Update looks about once a second and uploads only when another item is
 * found, while the on switch is sent at each look. Leaving all areas turns the blending off but
 * keeps m_curIndex, so coming back to the same item needs only the switch.
 */
namespace Halvor.Rendering;

/// <summary>Tells shaders how the ground looks near the camera, for things that grow out of it.</summary>
public sealed class ZEnvLocalTerrainBlend : VeltBehaviour
{
    const float Interval = 1;

    static readonly int map = Shader.PropertyId("_LocalTerrainBlendMap"), heights = Shader.PropertyId("_LocalTerrainEncodeMap"), area = Shader.PropertyId("_LocalTerrainParam01"),
        measures = Shader.PropertyId("_LocalTerrainParam02"), isOn = Shader.PropertyId("_EnableLocalBlending");

    [SerializeField] TerrainBlendItem[] terrainBlendItems = [];
    public TerrainBakeData[] terrainBakeDatas = [];
    float m_tick;
    /// <summary>
    /// Item whose data was uploaded last; -1 makes the first one found count as new.
    /// </summary>
    int m_curIndex = -1;

    protected override void Update()
    {
        if (m_tick < Interval)
        {
            m_tick += Time.DeltaTime;
            return;
        }
        m_tick -= Interval;
        // Without a main camera the shaders keep what they had until the next look.
        if (Camera.Main?.Transform.Position is not { } eye)
            return;
        // Where trigger areas overlap, the earlier item in the array wins.
        var found = IndexAt(terrainBlendItems, eye.X, eye.Z);
        if (found >= 0 && found != m_curIndex)
        {
            m_curIndex = found;
            var item = terrainBlendItems[found];
            var r = item.areaRect;
            Shader.SetGlobalTexture(map, item.blendMap);
            Shader.SetGlobalTexture(heights, item.encodeMap);
            // Sent as lowest x and z, then highest: a corner at 100, 200 with sides of 50 gives
            // 100, 200, 150, 250.
            Shader.SetGlobalVector(area, new Vector4(r.X, r.Y, r.X + r.Width, r.Y + r.Height));
            Shader.SetGlobalVector(measures, new Vector4(r.Width, item.heightScale, item.mapTillingSize, item.heightOffset));
        }
        Shader.SetGlobalFloat(isOn, found >= 0 ? 1 : 0);
    }

    protected override void OnDisable() => Shader.SetGlobalFloat(isOn, 0);

    /// <summary>Who stands on an edge is outside.</summary>
    internal static int IndexAt(TerrainBlendItem[] items, float x, float z) =>
        Array.FindIndex(items, item => item.triggerRect is var r && x > r.X && x < r.X + r.Width && z > r.Y && z < r.Y + r.Height);

    [Serializable]
    public sealed class TerrainBlendItem
    {
        public Texture2D? encodeMap, blendMap;
        /// <summary>What the pictures cover, and where they count: x and z.</summary>
        public Rect areaRect, triggerRect;
        public float heightScale, heightOffset, mapTillingSize;
    }

    /// <summary>Ground that the pictures are made from.</summary>
    [Serializable]
    public sealed class TerrainBakeData
    {
        public Scenode?[] terrains = [];
        public DataAsset? terrainLayer;
        public Vector3 centerPos;
    }
}
