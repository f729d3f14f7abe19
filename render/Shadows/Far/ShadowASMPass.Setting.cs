namespace Halvor.Rendering;

public sealed partial class ShadowASMPass
{
    /// <summary>How far and how fine the shadows are. The better grades change it.</summary>
    [Serializable]
    public sealed record Setting
    {
        /// <summary>All squares begin anew in each frame. As only one of them is drawn in a frame, no far shadow is finished meanwhile.</summary>
        public bool ASMForceUpdateForDebug;
        /// <summary>When the sun has moved, its new shadows fade in over the old ones, in place of being drawn anew.</summary>
        public bool ASMEnableFade = true;
        public EASMEffect ASMEffect;
        /// <summary>How often the largest squares are halved near the camera, at most 5 times.</summary>
        public int ASMMaxRefinement = 2;
        /// <summary>Texels round each place in which the thing is looked for that stands nearest to the sun.</summary>
        public int ASMDemExpansion = 2;
        /// <summary>Texels of a tile, and of the rim beyond its square that filters reach into.</summary>
        public int ASMTileSize = 256, ASMTileBorderTexels = 8;
        public int ASMDEMDownsampleLevel = 1;
        public int ASMAtlasSlice = 128;
        /// <summary>Metres along the light that a tile holds.</summary>
        public float ASMTileFarPlane = 2000;
        /// <summary>Metres from the camera to the last shadow.</summary>
        public float ASMDistanceMax = 512;
        /// <summary>Metres along a side of the largest squares.</summary>
        public float ASMLargestTileWorldSize = 128;
        public int ASMRenderTilePerPass = 4;
        /// <summary>What the sun shines on; 0 leaves it as it is.</summary>
        public LayerMask ASMLayerMask;

        public int ASMDEMTileSize => ASMTileSize >> ASMDEMDownsampleLevel;
        public int ASMBorderlessTileSize => ASMTileSize - 2 * ASMTileBorderTexels;
        internal bool UsesDEM => ASMEffect >= EASMEffect.MRF;
    }
}
