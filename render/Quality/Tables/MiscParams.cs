namespace Orvex.Utility.Quality;

/// <summary>How much may be loaded in a frame.</summary>
[Serializable]
public struct MiscParams
{
    public int asyncUploadBuffer, asyncUploadSliceTime, loadModelCountPerFrame;
}
