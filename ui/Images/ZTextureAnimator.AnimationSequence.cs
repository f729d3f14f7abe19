/*
 * Holds one film, which SetAnimation finds by name and refuses without textures or speed.
 */
namespace Orvex.ZUi;

partial class ZTextureAnimator
{
    [Serializable]
    public sealed class AnimationSequence
    {
        public string name = "";
        public Texture2D[] textures = [];
        public float framesPerSecond = 20;
    }
}
