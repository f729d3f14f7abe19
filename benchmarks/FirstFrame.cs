using System.Diagnostics;
using System.Reflection;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Benchmarks;

/// <summary>From the start of the process until its first frame was presented and it has ended again.</summary>
static unsafe class FirstFrame
{
    const int Rounds = 9;

    /// <summary>As it is published for players, in the folder <c>built</c> of the repository.</summary>
    static string ClientProgram => Path.Combine(AppContext.BaseDirectory, "../../../../built/client/Vexor.dll");

    [Measure("engine/first-frame")]
    public static Result Start() => Compare([ClientProgram, "--frames", "1"], null);

    /// <summary>Until the player can sign in. Settings and caches are there from the first round on.</summary>
    [Measure("walk/start")]
    public static Result SignIn() => Compare([ClientProgram], "EndLoadScene]sceneId=1,");

    /// <param name="sign">The line that ends the measure, and the program; null for the program's own end.</param>
    static Result Compare(string[] ours, string? sign)
    {
        string[] peer = [Assembly.GetExecutingAssembly().Location, FreshProcess.Argument, typeof(FirstFrame).FullName!, nameof(BareWindow)];
        double bestOurs = double.MaxValue, bestPeer = double.MaxValue;
        for (var round = 0; round < Rounds; round++)
        {
            bestOurs = Math.Min(bestOurs, Run(ours, sign));
            bestPeer = Math.Min(bestPeer, Run(peer, null));
        }
        return new(bestOurs, bestPeer, 0);
    }

    static double Run(string[] arguments, string? sign)
    {
        var start = Stopwatch.GetTimestamp();
        using var process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        if (sign != null)
        {
            process.BeginErrorReadLine();
            while (process.StandardOutput.ReadLine() is not { } line || !line.Contains(sign, StringComparison.Ordinal))
                if (process.HasExited)
                    throw new InvalidOperationException($"The program ended before it said {sign}");
            var time = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
            // Ended as a player ends it: the client keeps what helps its next start.
            using var end = Process.Start("kill", $"{process.Id}");
            while (process.StandardOutput.ReadLine() != null) ;
            process.WaitForExit();
            return time;
        }
        process.BeginOutputReadLine();
        var errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? Stopwatch.GetElapsedTime(start).TotalMicroseconds : throw new InvalidOperationException(errors);
    }

    static void BareWindow()
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 4);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 5);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        var window = SDL_CreateWindow("peer", 1280, 720, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        var context = SDL_GL_CreateContext(window);
        var gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        gl.ClearColor(0, 0, 0.5f, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        SDL_GL_SwapWindow(window);
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
