/*
 * Lists and opens cameras through SDL, and turns their frames into pictures. Both ways in go
 * through `Start`, which yields nothing on a headless host or when SDL cannot start its camera
 * part. An opened camera belongs to its `Feed`, which polls for frames and closes the camera when
 * disposed.
 */
using SDL;
using static SDL.SDL3;

namespace VeltEngine;

/// <summary>The cameras that the system knows.</summary>
sealed unsafe class SystemCameras : ICameraSource
{
    public IReadOnlyList<CameraDevice> Devices
    {
        get
        {
            var found = new List<CameraDevice>();
            if (!Start())
                return found;
            using var present = SDL_GetCameras();
            // If SDL returns no list, the comparison with null is false and the loop does not run.
            for (var i = 0; i < present?.Count; i++)
                found.Add(new(SDL_GetCameraName(present[i]) ?? "", SDL_GetCameraPosition(present[i]) == SDL_CameraPosition.SDL_CAMERA_POSITION_FRONT_FACING));
            return found;
        }
    }

    public ICameraFeed? Open(string device, int width, int height)
    {
        if (!Start())
            return null;
        using var present = SDL_GetCameras();
        for (var i = 0; i < present?.Count; i++)
            if (SDL_GetCameraName(present[i]) == device)
            {
                var wish = new SDL_CameraSpec { format = SDL_PIXELFORMAT_RGBA32, width = width, height = height, framerate_numerator = 30, framerate_denominator = 1 };
                // The spec states a wish, so `Take` goes by the size of the frame it gets.
                var camera = SDL_OpenCamera(present[i], &wish);
                return camera == null ? null : new Feed(camera);
            }
        return null;
    }

    static bool Start() => EngineHost.Options is { Headless: false } && SDL_Init(SDL_InitFlags.SDL_INIT_CAMERA);

    /// <summary>The system may ask the user first: until he agrees there are no pictures.</summary>
    sealed class Feed(SDL_Camera* camera) : ICameraFeed
    {
        public int RotationAngle => 0;
        public bool IsVerticallyMirrored => false;

        public CameraPicture? Take()
        {
            ulong time;
            var taken = SDL_AcquireCameraFrame(camera, &time);
            if (taken == null)
                return null;
            var converted = SDL_ConvertSurface(taken, SDL_PIXELFORMAT_RGBA32);
            // The converted surface is a copy, so the frame goes back to SDL at once, even if the
            // conversion failed.
            SDL_ReleaseCameraFrame(camera, taken);
            if (converted == null)
                return null;
            var (width, height, row) = (converted->w, converted->h, converted->w * sizeof(Color32));
            var texels = new byte[row * height];
            // Turns the rows over, as pictures start at the bottom: with height 480, row 0 comes
            // from source row 479. Rows are copied singly because the pitch may be wider than the
            // texels.
            for (var y = 0; y < height; y++)
                new ReadOnlySpan<byte>((byte*)converted->pixels + (height - 1 - y) * converted->pitch, row).CopyTo(texels.AsSpan(y * row));
            SDL_DestroySurface(converted);
            return new(width, height, texels);
        }

        public void Dispose() => SDL_CloseCamera(camera);
    }
}
