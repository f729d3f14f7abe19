using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Portraits, by the numbers of <see cref="Utility.Native.NativeTextureManager"/>; 0 where none could be made.</summary>
public interface IModelPictures
{
    VeltTask<int> ScreenshotForModel(ZModel? model, RTRenderMode mode, uint token, bool isEditor);
}
