using System.Diagnostics.CodeAnalysis;

namespace Zorvik;

public static class CollectionUtil
{
    public static T? RandomItem<T>(this List<T>? list) => DiceUtil.RandomItemFromCollection(list);

    public static void AddUnique<T>(this List<T>? list, T item)
    {
        if (list != null && !list.Contains(item)) list.Add(item);
    }

    // The name promises more than it ever did: items already present come again, and callers count on their number.
    public static void AddRangeUnique<T>(this List<T>? list, List<T>? items)
    {
        if (list != null && items != null) list.AddRange(items);
    }

    public static bool ContainsOneOf<T>(this List<T>? list, List<T>? items) =>
        list != null && items != null && items.Exists(list.Contains);
}

public static class DictionaryExtensions
{
    public static bool IsNullOrEmpty<K, V>([NotNullWhen(false)] this Dictionary<K, V>? dictionary) where K : notnull =>
        dictionary == null || dictionary.Count == 0;

    public static bool IsNull<K, V>([NotNullWhen(false)] this Dictionary<K, V>? dictionary) where K : notnull =>
        dictionary == null;

    [return: NotNullIfNotNull(nameof(dictionary))]
    public static List<K>? KeyList<K, V>(this Dictionary<K, V>? dictionary) where K : notnull =>
        dictionary == null ? null : [.. dictionary.Keys];

    [return: NotNullIfNotNull(nameof(dictionary))]
    public static List<V>? ValueList<K, V>(this Dictionary<K, V>? dictionary) where K : notnull =>
        dictionary == null ? null : [.. dictionary.Values];
}
