/*
 * Fills the binder components of an effect template from the nodes below them. Bind makes one
 * EffectParts for each node that has a binder, and Fill writes grades, particle systems, renderers
 * and the optional graph and player-only parts into the fields. Nodes are written as text, namely
 * their position in `all`, and this object goes along as the scope of the field, so that Find can
 * turn the text into the node's Index later.
 */
using System.Text.Json;
using VeltContent.Graphs;
using VeltContent.Templates;
using VeltEngine;

namespace VeltContent.Effects;

/// <summary>Lists the parts of an effect in its binder, by the names of the root's children: one for each grade.</summary>
sealed class EffectParts(TemplateNode root) : IReferences
{
    const string Binder = "EffectBinder_Runtime", PlayerOnly = "EffectBinder_PlayerOnly", Graphs = "EffectBinder_VisualEffect", PlayerOnlyPart = "playeronly";

    public static readonly string[] GradeNames = ["verylow", "low", "middle", "high", "veryhigh"];
    public static readonly float[] UsualDistances = [64, 48, 32, 16, 8];

    /// <summary>
    /// Taken once, because Set writes positions in this array and Find reads them back from it;
    /// another order in between would point at other nodes.
    /// </summary>
    readonly TemplateNode[] all = [.. root.All];

    public static TemplateComponent? BinderOf(TemplateNode root) => root.Components.Find(component => component.Type.Name == Binder);

    public static TemplateNode?[] GradesOf(TemplateNode root)
    {
        var grades = GradeNames.Select(name => root.Children.Find(child => child.Name == name)).ToArray();
        // Missing grades at the end are cut, but gaps stay as null so that an index keeps its
        // grade: with only "low" and "high" the result is [null, low, null, high].
        return grades[..(Array.FindLastIndex(grades, grade => grade != null) + 1)];
    }

    public static void Bind(TemplateNode root)
    {
        foreach (var node in root.All)
            if (BinderOf(node) is { } binder)
                new EffectParts(node).Fill(binder);
    }

    public (GraphTarget Target, int Index) Find(string text, Type wanted) => (GraphTarget.Node, all[int.Parse(text)].Index);

    void Fill(TemplateComponent binder)
    {
        var grades = GradesOf(root);
        Set(binder, "grades_", grades);
        // Distances the template already has are kept; otherwise four grades get 64, 48, 32 and
        // 16.
        if (!binder.Fields.ContainsKey("gradeDistances_"))
            Set(binder, "gradeDistances_", UsualDistances[..grades.Length]);
        SetByGrade<ParticleSystem>(binder, grades, "gradePs_", "gradePsCount_");
        Set(binder, "rendererList_", all.Where(Has<Renderer>));
        if (Has<VeltEngine.Timeline.TimelineDirector>(root))
            Set(binder, "director_", root);
        if (Part(Graphs) is { } graphs)
        {
            Set(binder, "visualEffect_", root);
            SetByGrade<EffectGraph>(graphs, grades, "VisualEffectGrades", "VisualEffectGradeCount");
        }
        if (Part(PlayerOnly) is { } playerOnly)
        {
            Set(binder, "playerOnly_", root);
            Set(playerOnly, "playerOnlys", all.Where(node => node.Name == PlayerOnlyPart));
        }
    }

    void SetByGrade<T>(TemplateComponent component, TemplateNode?[] grades, string list, string ends)
    {
        var found = grades.Select(grade => grade?.All.Where(Has<T>).ToArray() ?? []).ToArray();
        Set(component, list, found.SelectMany(nodes => nodes));
        var end = 0;
        // These are running totals and not sizes: grades with 2, 0 and 3 matches give [2, 2, 5],
        // so each grade's share of the list starts where the one before ends.
        Set(component, ends, found.Select(nodes => end += nodes.Length).ToArray());
    }

    TemplateComponent? Part(string name) => root.Components.Find(component => component.Type.Name == name);

    static bool Has<T>(TemplateNode node) => node.Components.Exists(component => component.Type.IsAssignableTo(typeof(T)));

    /// <summary>
    /// A null node stays in the list as a JSON null, so the grades after a gap keep their index.
    /// </summary>
    void Set(TemplateComponent component, string field, IEnumerable<TemplateNode?> nodes) =>
        component.Fields[field] = (JsonSerializer.SerializeToElement(nodes.Select(node => node == null ? null : Array.IndexOf(all, node).ToString())), this);

    void Set(TemplateComponent component, string field, TemplateNode node) =>
        component.Fields[field] = (JsonSerializer.SerializeToElement(Array.IndexOf(all, node).ToString()), this);

    void Set<T>(TemplateComponent component, string field, T[] numbers) where T : unmanaged =>
        component.Fields[field] = (JsonSerializer.SerializeToElement(numbers), this);
}
