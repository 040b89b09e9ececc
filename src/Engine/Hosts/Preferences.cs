using System.Text.Json;
using System.Text.Json.Nodes;

namespace Zorvik.Engine;

/// <summary>Small settings of this device, kept in one file under a name each. Every change is saved at once.</summary>
public sealed class Preferences
{
    static readonly JsonSerializerOptions indented = new() { WriteIndented = true };

    readonly string path;
    readonly JsonObject values;

    Preferences(string path, JsonObject values)
    {
        this.path = path;
        this.values = values;
    }

    /// <summary>
    /// The settings in a file, or none when there is no file yet. A file that can't be read as settings is kept beside it
    /// with ".broken" at its end.
    /// </summary>
    public static Preferences Load(string path)
    {
        if (!File.Exists(path)) return new(path, []);

        try
        {
            // A name that stands there twice would fail only when it is asked for.
            var strict = new JsonDocumentOptions { AllowDuplicateProperties = false };
            if (JsonNode.Parse(File.ReadAllText(path), documentOptions: strict) is JsonObject values) return new(path, values);
        }
        catch (JsonException)
        {
        }

        EngineLog.Write($"{path} holds no readable settings: kept as {path}.broken, starting with defaults", LogKind.Warning);
        File.Move(path, path + ".broken", overwrite: true);
        return new(path, []);
    }

    public bool Has(string name) => values.ContainsKey(name);

    /// <summary>The value under a name; the given one when there is none, or one of another kind.</summary>
    public string Get(string name, string otherwise) => Read(name, otherwise);
    public int Get(string name, int otherwise) => Read(name, otherwise);
    public float Get(string name, float otherwise) => Read(name, otherwise);
    public bool Get(string name, bool otherwise) => Read(name, otherwise);

    public void Set(string name, string value) => Write(name, JsonValue.Create(value));
    public void Set(string name, int value) => Write(name, JsonValue.Create(value));
    public void Set(string name, float value) => Write(name, JsonValue.Create(value));
    public void Set(string name, bool value) => Write(name, JsonValue.Create(value));

    public void Remove(string name)
    {
        if (values.Remove(name)) Save();
    }

    T Read<T>(string name, T otherwise) =>
        values[name] is JsonValue value && value.TryGetValue(out T? found) ? found : otherwise;

    void Write(string name, JsonValue value)
    {
        // As it will be read from the file: 1 is then a whole number and a fraction, too.
        values[name] = JsonNode.Parse(value.ToJsonString());
        Save();
    }

    void Save()
    {
        // Written beside and moved into place: a crash in between leaves the old settings whole.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string fresh = path + ".new";
        File.WriteAllText(fresh, values.ToJsonString(indented));
        File.Move(fresh, path, overwrite: true);
    }
}
