using DAraz;
using Orvex.Core;
using Orvex.Utility;
using Orvex.ZGame;

namespace Orvex;

partial class LuaAsyncBridge
{
    const string NoPath = "Please check path, path is null";

    /// <summary>The bytes of a file, until <see cref="ReleaseIntPtr"/>; scripts read them with <see cref="Module.ZBlobReaderLuaApi"/>.</summary>
    public static nint GetFileIntPtr(string fileRelativePath, out int length)
    {
        if (Loader.GetIntPtr(fileRelativePath, out length, out var buffer))
            return buffer;
        ZDebug.LogError("[LuaAsyncBridge] GetFileIntPtr failed!!!  {0}", fileRelativePath);
        return 0;
    }

    public static void ReleaseIntPtr(nint buffer) => Loader.ReleasePtr(buffer);

    public static string GetFileString(string fileRelativePath) => Loader.GetString(fileRelativePath);

    public static void MakeDirectoryExist(string? path)
    {
        if (string.IsNullOrEmpty(path))
            ZDebug.LogError(NoPath);
        else
            ZDirectory.MakeDirectoryExist(path);
    }

    /// <summary>Deletes folders below the persistent one.</summary>
    public static void DeleteDirectoryByPath(string[]? path)
    {
        if (path is not { Length: > 0 })
            ZDebug.LogError(NoPath);
        else
            ZLocalCacheClearManager.DeleteDirectoryByPath(path);
    }

    /// <summary>While no scene is to be seen, loading always goes first.</summary>
    public static void SetBackgroundLoadingPriority(bool high) =>
        GameContext.BackgroundLoadingHighPriority = high || CameraManager.Instance.ShowUIOnly || CameraManager.Instance.ShowUnrealScene;
}
