/*
 * Passes Start and Update on to the change that each lamp's LightEffectData holds under the name
 * being played, and is over when none of those is still running.
 */
namespace Halvor.Rendering;

partial class LightAnimEventMgr
{
    /// <summary>The lamps of one change. Each knows by itself how it changes.</summary>
    [Serializable]
    public sealed class LightsNode
    {
        public List<Light?> Lights = [];

        string playingAniName_ = "";

        public bool IsEnd
        {
            get
            {
                // Lamps that are gone or have no change of this name don't hold up the end; an
                // empty list is over at once.
                foreach (var light in Lights)
                    if (Find(light) is { IsEnd: false })
                        return false;
                return true;
            }
        }

        public void Start(string aniName)
        {
            // Has to be set before the loop, because Find looks up by it.
            playingAniName_ = aniName;
            foreach (var light in Lights)
                Find(light)?.Start(light!);
        }

        public void Update()
        {
            foreach (var light in Lights)
                Find(light)?.Update();
        }

        LightAniParam? Find(Light? light) =>
            light is not null && light && light.GetComponent<LightEffectData>() is { } data && data.LightParams.TryGetValue(playingAniName_, out var change) ? change : null;
    }
}
