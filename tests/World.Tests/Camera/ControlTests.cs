/*
 * Finds the camera control classes by reflection and checks that each copies its settings from a
 * record to its part of the rig. For every class, Wanted fills a record with recognisable values
 * and New builds an empty part; AddByConfig and ControlCamrig are then run in that order, and
 * Compare walks the record against the result. Fields are matched by name alone, so no list of
 * settings has to be kept here.
 */
using System.Collections;
using System.Reflection;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Cameras;

[Collection(nameof(Yard))]
public class ControlTests
{
    const int Id = 5;

    /// <summary>
    /// Only classes that derive directly from the generic base are found; one a step further down
    /// would be missed.
    /// </summary>
    static readonly Type[] kinds = [.. typeof(CameraControlField<,>).Assembly.GetTypes().Where(type => type.BaseType is { IsGenericType: true } b && b.GetGenericTypeDefinition() == typeof(CameraControlField<,>))];

    [Fact]
    public void Every_setting_of_a_record_reaches_the_part_of_the_rig_that_it_is_for()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        // The count keeps the loop from passing with classes missing, and has to change whenever
        // one is added or removed.
        Assert.Equal(45, kinds.Length);
        foreach (var kind in kinds)
        {
            var (config, target) = (Wanted(kind.BaseType!.GetGenericArguments()[0]), New(kind.BaseType.GetGenericArguments()[1]));
            var (control, templates) = (Activator.CreateInstance(kind), new Dictionary<int, RuntimeTemplate> { [Id] = new(new(), 0) });
            // Invoke writes arguments passed by reference back into the array. The part is
            // therefore read from parts[3] and later from rig[0], as target may be out of date by
            // then, above all if it is a struct.
            object?[] parts = [config, Id, 0, target, templates];
            kind.GetMethod("AddByConfig")!.Invoke(control, parts);
            object?[] rig = [parts[3], templates];
            kind.GetMethod("ControlCamrig")!.Invoke(control, rig);
            Compare(config, rig[0]!, kind.Name);
        }
        EngineHost.Stop();
    }

    static object New(Type type)
    {
        // A component needs a node to sit on, so it is added to a fresh one; other types are
        // simply constructed.
        var part = type.IsSubclassOf(typeof(Component)) ? new Scenode("part").AddComponent(type) : Activator.CreateInstance(type)!;
        // Lists of the rig are as long as its content makes them.
        foreach (var list in type.GetFields().Where(field => field.FieldType.IsArray))
            list.SetValue(part, Array.CreateInstance(list.FieldType.GetElementType()!, 2));
        foreach (var asset in type.GetFields().Where(field => field.FieldType.IsSubclassOf(typeof(DataAsset))))
            asset.SetValue(part, New(asset.FieldType));
        return part;
    }

    /// <summary>
    /// Builds a filled value for a type: arrays get two elements, classes have each public field
    /// filled in turn, and value types are taken as wrappers with IsUse and Value.
    /// </summary>
    static object Wanted(Type type)
    {
        if (type.IsArray)
        {
            var list = Array.CreateInstance(type.GetElementType()!, 2);
            for (var i = 0; i < list.Length; i++)
                list.SetValue(Wanted(type.GetElementType()!), i);
            return list;
        }
        if (!type.IsValueType)
        {
            var record = Activator.CreateInstance(type)!;
            foreach (var member in type.GetFields())
                member.SetValue(record, Wanted(member.FieldType));
            return record;
        }
        var item = Activator.CreateInstance(type)!;
        type.GetField("IsUse")!.SetValue(item, true);
        var value = type.GetGenericArguments()[0];
        // The values differ from the defaults of their types, so a setting that was not copied
        // shows up: an enum gets 1, a float 3.5. Any type not listed is given a curve, and
        // SetValue throws if that does not fit.
        type.GetField("Value")!.SetValue(item, value.IsEnum ? Enum.ToObject(value, 1) : value == typeof(float) ? 3.5f : value == typeof(int) ? 2 : value == typeof(bool) ? true
            : value == typeof(string) ? "tag" : value == typeof(Vector3) ? new Vector3(1, 2, 3) : KeyframeCurve.Linear(0, 0, 1, 1));
        return item;
    }

    static void Compare(object config, object rig, string place)
    {
        foreach (var member in config.GetType().GetFields())
        {
            // These two fields are left out of the comparison.
            if (member.Name is "m_ExcludedPropertiesInInspector" or "m_LockStageInInspector")
                continue;
            // A field that the rig lacks under the same name ends the test with an exception
            // instead of being passed over.
            var (wanted, there) = (member.GetValue(config)!, rig.GetType().GetField(member.Name, BindingFlags.Instance | BindingFlags.Public)!.GetValue(rig)!);
            // Lists are walked by the record's length, and place grows with each level, so a
            // failure names the exact setting.
            if (wanted is IList list)
                for (var i = 0; i < list.Count; i++)
                    Compare(list[i]!, ((IList)there)[i]!, $"{place}.{member.Name}[{i}]");
            else if (wanted.GetType().IsValueType)
                Assert.True(Equals(wanted.GetType().GetField("Value")!.GetValue(wanted), there), $"{place}.{member.Name} is {there}");
            else
                Compare(wanted, there, $"{place}.{member.Name}");
        }
    }
}
