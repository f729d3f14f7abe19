/*
 * Proves that single shader values, colour tables and fog settings reach the picture, by changing
 * one at a time and comparing with a picture drawn without the change. The tables of looks feed
 * the loop in Each_look_shows; Teller sets the value inside the frame, Take draws and reads the
 * target, and Check notes looks that make too little difference. The values are global to all
 * shaders, so each must be put back before the next is tried, or its effect would be credited to
 * the wrong look.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;

namespace Lens.Tests;

/// <summary>What weathers, lands and scenes say of the looks of things.</summary>
public class LookTests
{
    static readonly Type ground = typeof(Orvex.ZGame.ZTerrainData);

    /// <summary>Not hours: noon as the lowest grade shows it, and noon in the rain.</summary>
    const float Plain = -1, Rain = -2;

    /// <summary>Each with another value than the land has, and the hour at which it counts.</summary>
    static readonly (string Look, float Hour, Vector4 Value)[] looks =
    [
        ("_MatExposure", 12, new(0.4f, 0)), ("_MobileMinEnvColor", 0, new(0.3f, 0.3f, 0.3f)), ("_MainLightShadowColor", 12, new(0.6f, 0)), ("_EnvShadowColor", 12, new(1, 0.2f, 0.2f, 1)),
        ("_CloudShadowNoiseParameter", 12, new(0, 0, 20, 0.3f)), ("_CloudFadeFactor1", 12, new(2, 10)), ("_PlantShadowColor", 12, new(0.6f, 0)), ("_GlobalGrassColorB", 12, new(1, 0)),
        ("_EmissionInt", 0, new(0.1f, 0.1f, 0.1f)), ("_EmissionCrossData", 0, new(1, 0)), ("_WeatherRimColor", 12, new(6, 0)), ("_RL_LightColor", 12, new(1, 0, 0, 1)),
        ("_GlobalSpecularOffset", 12, new(0.6f, 0)), ("_GlobalRoughnessOffset", 12, new(1, 0)), ("_EffectTimeSpeed", 12, new(9, 0)), ("_ClipAreaParms", 12, new(900, 1)),
        ("_MobileSkyFogDensity", Plain, new(1, 0)), ("_RainScale", Rain, new(3, 0)), ("_RainContrast", Rain, new(1, 0)), ("_Splash_Intensity", Rain, new(30, 0)),
    ];

    /// <summary>
    /// These belong to a volume and not to a global shader value, so each brings an action that
    /// sets it.
    /// </summary>
    static readonly (string Look, Action<ZPostFogVolume> Set)[] ofFog =
        [("where fog ends", fog => fog.fogCutoffDistance.Override(3000)), ("fog at the upper edge", fog => fog.fogDistanceScreenGradient.Override(0.95f))];

    static readonly string[] tables = ["_OutfitAndSkinLut", "_HairLUT", "_MonsterLUT"];

    /// <summary>
    /// Touches the field so that the game's classes are loaded before the village is.
    /// </summary>
    public LookTests() => Assert.NotNull(ground);

    [Fact]
    public void Each_look_shows() => GpuThread.Run(() =>
    {
        using var village = new Village(1);
        Village.Draw(withAll: true);
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is ZCustomDepthPass or ZRimPass;
        foreach (var keyword in (string[])["_CLOUD_SHADOWS", "_WIND", "_TREE_WIND"])
            Shader.EnableKeyword(keyword);
        var teller = new Teller { Name = "teller" };
        var data = ((ZRenderPipelineAsset)RenderPipelineAsset.Current!).scriptableRendererData!;
        // Second in the list: what the pass at the head sets is overridden, and the passes behind
        // it draw with the told value.
        data.rendererPassList.Insert(1, teller);
        data.SetDirty();
        // Five balls stand side by side, 0.8 apart from -1.6 to 1.6, to give the looks of
        // creatures, glass and smoke something to show on.
        Put(village, -0.8f, "Farshore/Creature/Normal", "Character");
        Put(village, 0, "Farshore/Creature/Normal", "Character").SetFloat(Shader.PropertyId("_Part"), 1);
        Put(village, 0.8f, "Farshore/Creature/Normal", "Character").SetVector(Shader.PropertyId("_MainColor_0"), new(0.4f, 0.2f, 0.1f, 0));
        var glass = Put(village, 1.6f, "Scene/Lit", "Default");
        glass.EnableKeyword("_MIRRORS");
        glass.SetFloat(Shader.PropertyId("_Gloss"), 0.3f);
        var smoke = Put(village, -1.6f, "Farshore/Effect/Blended", "TransparentFX");
        smoke.SetTexture(Shader.PropertyId("_MainTex"), village.Load<Texture2D>("lands/world/clouds"));
        smoke.SetVector(Shader.PropertyId("_Scroll"), new(1, 1, 0, 0));

        // It has a time of its own.
        foreach (var wind in VeltObject.FindAll<WindManager>())
            wind.Enabled = false;
        var wrong = new List<string>();
        // Runs 12, 0, -1, -2. The switch to the plain passes and the rain are not undone, so the
        // groups that need them come last, and the rain falls on the plain passes.
        foreach (var hours in looks.GroupBy(look => look.Hour).OrderByDescending(group => group.Key))
        {
            if (hours.Key == Plain)
                Village.Draw(withAll: false);
            if (hours.Key == Rain)
                village.Rain();
            // Taken after the switches above and before any look is told, so that a group is
            // measured against its own hour and weather.
            var plain = Take(hours.Key);
            foreach (var (look, hour, value) in hours)
            {
                var id = Shader.PropertyId(look);
                // Read after a drawn frame, so it is the value in use at this hour, to be written
                // back below.
                var usual = Shader.GetGlobalVector(id);
                teller.Tell = cmd => cmd.SetGlobalVector(id, value);
                Check(look, plain, Take(hour));
                teller.Tell = null;
                // The told value outlives the frame. Teller is silenced first, then the usual
                // value returns.
                Shader.SetGlobalVector(id, usual);
            }
            // Tables and fog are tried at noon only, against the noon picture still at hand.
            if (hours.Key != 12)
                continue;
            foreach (var table in tables)
            {
                var id = Shader.PropertyId(table);
                teller.Tell = _ => Shader.SetGlobalTexture(id, Texture2D.Black);
                Check(table, plain, Take(12));
                teller.Tell = null;
                // Puts the real tables back in place of the black one, which would otherwise stay
                // for all later pictures.
                ZGlobalParamsPass.Instance!.UpdateLutParams();
            }
            var volume = new Scenode("fog").AddComponent<Volume>();
            // A new profile each time drops the fog setting tried before, so the two never add up.
            foreach (var (look, set) in ofFog)
            {
                (volume.Profile, volume.Priority) = (new VolumeProfile(), 9);
                set(volume.Profile.Add<ZPostFogVolume>());
                Check(look, plain, Take(12));
            }
            // Before the next hour, whose plain picture would otherwise have this fog in it.
            VeltObject.Destroy(volume.Scenode);
        }
        Assert.Empty(wrong);
        Assert.Empty(village.Log);

        Texture2D Take(float hour)
        {
            // Plain and Rain are marks and not times; both are drawn at noon.
            village.ShowAt(hour < 0 ? 12 : hour);
            return StoredPicture.Read(FrameTarget.Texture);
        }

        void Check(string look, Texture2D plain, Texture2D with)
        {
            // Leaves and drops are never the same twice, but their squares are.
            var share = StoredPicture.Difference(StoredPicture.Shrink(plain, 8), StoredPicture.Shrink(with, 8), 2);
            if (share < 0.001)
                wrong.Add($"{look}: {share:P2} of the picture");
        }
    }, 640, 360);

    /// <summary>A ball before the eye.</summary>
    static Material Put(Village village, float right, string shader, string layer)
    {
        var node = new Scenode(shader, typeof(MeshFilter), typeof(MeshRenderer)) { Layer = LayerMask.NameToLayer(layer) };
        var eye = village.Eye.Transform;
        (node.Transform.Position, node.Transform.LocalScale) = (eye.Position + eye.Forward * 6 + eye.Right * right, Vector3.One * 0.7f);
        node.GetComponent<MeshFilter>()!.SharedMesh = village.Load<Mesh>("environment/ball");
        // A material for each ball, so that what the caller sets on the returned one leaves the
        // other balls as they are.
        var material = new Material(Shader.Find(shader)!);
        node.GetComponent<MeshRenderer>()!.SharedMaterials = [material];
        return material;
    }

    /// <summary>Has the last word before anything is drawn.</summary>
    sealed class Teller : ZScriptableRendererPass
    {
        public Action<CommandList>? Tell;

        public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => true;

        protected override void Draw(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
        {
            // Without it the colour does nothing.
            cmd.SetGlobalFloat(Shader.PropertyId("_RL_Intensity"), 8);
            // Null while plain pictures are drawn. The intensity above is set even then, so it is
            // in both pictures and does not count as a difference.
            Tell?.Invoke(cmd);
        }
    }
}
