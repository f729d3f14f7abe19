/*
 * Turns a clip's JSON file into ClipData with a track for each animated value. Clips gives length
 * and looping from the settings alone, while ReadClips checks the rows, finds out what each track
 * moves and makes its curves; Build serializes the result. Each of them reads the file anew, so no
 * state is kept between calls.
 */
using MemoryPack;
using VeltContent.Bundles;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>A clip written by hand.</summary>
sealed class ClipSource(string file, string address) : ContentSource(file, address)
{
    public override IEnumerable<(string, AssetKind)> Assets => [(Address, AssetKind.AnimationClip)];

    public override IEnumerable<(string, float, bool)> Clips
    {
        get
        {
            var settings = ContentJson.Read<ClipSettings>(File);
            return [(Address, LengthOf(settings), settings.Loop)];
        }
    }

    public override IEnumerable<BuiltAsset> Build(SourceView build) =>
        ReadClips(build).Select(clip => new BuiltAsset(clip.Item1, AssetKind.AnimationClip, MemoryPackSerializer.Serialize(clip.Item2)));

    public override IEnumerable<(string, ClipData)> ReadClips(SourceView build)
    {
        var settings = ContentJson.Read<ClipSettings>(File);
        var data = new ClipData { IsLooping = settings.Loop, Length = LengthOf(settings) };
        var tracks = new List<ClipTrack>();
        foreach (var (path, values) in settings.Tracks)
            foreach (var (name, rows) in values ?? throw Error($"{path}: there are no tracks"))
            {
                // The first pattern rules out a missing or empty list and a null first row, so
                // rows[0] can be used after it. A row of 2 to 5 numbers is a time and 1 to 4
                // values.
                if (rows is not [not null, ..] || rows.Any(row => row?.Length is not (>= 2 and <= 5) || row.Length != rows[0].Length))
                    throw Error($"{path}/{name}: each key is a time and the same count of one to four numbers");
                var track = Describe(build, path, name);
                var keys = Array.ConvertAll(rows, row => new ClipKey(row[0], ValueOf(row, track.Kind)));
                // Has to happen before the curves are made, since they are drawn between the
                // numbers as they stand.
                if (track.Kind == TrackKind.Rotation)
                    ClipKeys.AlignRotations(keys);
                if (keys.Zip(keys.Skip(1)).Any(pair => pair.First.Time >= pair.Second.Time))
                    throw Error($"{path}/{name}: the keys are not in the order of their times");
                // Angles become the four numbers of a quaternion, however many were written; a
                // position row of 4 gives 3 curves.
                var width = track.Kind == TrackKind.Rotation ? 4 : rows[0].Length - 1;
                // The keys carry no slopes, so Smooth makes curves that are flat at each key.
                track.Curves = settings.Smooth ? ClipKeys.Smooth(keys, width) : ClipKeys.Straight(keys, width);
                tracks.Add(track);
            }
        data.Tracks = [.. tracks];
        yield return (Address, data);
    }

    /// <summary>As long as its last key says, unless it is given.</summary>
    static float LengthOf(ClipSettings settings) => settings.Length > 0 || settings.Tracks is null ? settings.Length
        : settings.Tracks.Values.SelectMany(values => values?.Values.Select(rows => rows?.LastOrDefault()?.FirstOrDefault() ?? 0) ?? []).Append(0).Max();

    ClipTrack Describe(SourceView build, string path, string name)
    {
        var track = new ClipTrack { Path = path, Kind = name switch { "position" => TrackKind.Position, "angles" => TrackKind.Rotation, "scale" => TrackKind.Scale, _ => TrackKind.Property } };
        if (track.Kind != TrackKind.Property)
            return track;
        // "CanvasGroup.Alpha" is split at its last dot into component and member. Without a dot,
        // the component is empty and the whole name is the member, which only
        // AnimatedMember.Active may be.
        var dot = name.LastIndexOf('.');
        (track.Component, track.Member) = (name[..Math.Max(dot, 0)], name[(dot + 1)..]);
        try
        {
            if (dot < 0 ? name != AnimatedMember.Active : !AnimatedMember.Exists(build.ClassOf(track.Component, typeof(Component)), track.Member))
                throw Error($"{path}: clips cannot change {name}");
        }
        catch (FormatException e)
        {
            throw Error(e.Message);
        }
        return track;
    }

    static Vector4 ValueOf(float[] row, TrackKind kind)
    {
        if (kind == TrackKind.Rotation)
        {
            // Angles left out are 0, so the row [0, 90] turns by 90 about the first axis only.
            var turn = Quaternion.Euler(row[1], row.ElementAtOrDefault(2), row.ElementAtOrDefault(3));
            return new(turn.X, turn.Y, turn.Z, turn.W);
        }
        var value = Vector4.Zero;
        for (var i = 1; i < row.Length; i++)
            value[i - 1] = row[i];
        return value;
    }
}
