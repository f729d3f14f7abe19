namespace Orvex.Core;

/// <summary>What the global parameters can do where there are resources.</summary>
public static class ResourceParameters
{
    extension(GlobalParameters)
    {
        /// <summary>Unloads what nobody uses and waits until it is gone.</summary>
        public static async VeltTask TrimResources()
        {
            await ZResource.ZResLoader.Instance.Trim();
            var unloading = VeltEngine.Assets.UnloadUnused();
            while (!unloading.IsDone)
                await VeltTask.NextFrame();
        }
    }
}
