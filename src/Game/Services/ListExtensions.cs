using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Zorvik;

/// <summary>Small operations on lists. A null list is no error: it gives null, or nothing happens.</summary>
public static class ListExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this IList? list) => list == null || list.Count == 0;

    /// <summary>A new list of the first items, of fewer when the list is shorter.</summary>
    [return: NotNullIfNotNull(nameof(list))]
    public static List<T>? FirstItems<T>(this List<T>? list, int number) =>
        list?.GetRange(0, Math.Clamp(number, 0, list.Count));

    public static T? LastItem<T>(this List<T>? list) => list is { Count: > 0 } ? list[^1] : default;

    public static void RemoveLast<T>(this List<T>? list)
    {
        if (list is { Count: > 0 }) list.RemoveAt(list.Count - 1);
    }

    [return: NotNullIfNotNull(nameof(list))]
    public static List<T>? RemoveNullItems<T>(this List<T?>? list) where T : class => list?.OfType<T>().ToList();

    /// <summary>The items as "{a, b, c}".</summary>
    [return: NotNullIfNotNull(nameof(list))]
    public static string? ToString<T>(List<T>? list) => list == null ? null : "{" + string.Join(", ", list) + "}";

    [return: NotNullIfNotNull(nameof(list))]
    public static string? Join<T>(this List<T>? list, char separator) =>
        list == null ? null : string.Join(separator, list);

    /// <summary>The element type of a typed list; null for an untyped one.</summary>
    public static Type? ItemType(this IList? list) =>
        list?.GetType() switch
        {
            { IsArray: true } type => type.GetElementType(),
            { IsGenericType: true } type => type.GetGenericArguments()[0],
            _ => null,
        };

    /// <summary>Whether all items of a list are in a second one of the same length; how often each one is doesn't count.</summary>
    public static bool HaveSameElements(this IList? l1, IList? l2)
    {
        if (!AreOfSameKind(l1, l2)) return false;
        if (l1.ItemType() == null) return true;
        return l1.Count == l2.Count && l1.Cast<object?>().All(l2.Contains);
    }

    public static bool HaveCommonElements(this IList? l1, IList? l2)
    {
        if (!AreOfSameKind(l1, l2)) return false;
        return l1.ItemType() == null || l1.Cast<object?>().Any(l2.Contains);
    }

    static bool AreOfSameKind([NotNullWhen(true)] IList? l1, [NotNullWhen(true)] IList? l2) =>
        l1 != null && l2 != null && l1.GetType() == l2.GetType();

    /// <summary>
    /// A copy in which item i stands where entry i of the new order says. Entries outside the list are passed over,
    /// and places that no entry names keep their items. Null when the lengths differ.
    /// </summary>
    public static List<T>? Reorder<T>(this List<T>? list, List<int>? newOrder)
    {
        if (list == null || newOrder == null || list.Count != newOrder.Count) return null;

        var reordered = new List<T>(list);
        for (int i = 0; i < list.Count; i++)
        {
            int target = newOrder[i];
            if (target >= 0 && target < list.Count) reordered[target] = list[i];
        }
        return reordered;
    }

    /// <summary>Position of the first largest value; -1 when there is none above the smallest integer.</summary>
    public static int IndexOfMax(this List<int>? list)
    {
        int best = int.MinValue;
        int position = -1;
        for (int i = 0; i < (list?.Count ?? 0); i++)
        {
            if (list![i] <= best) continue;
            best = list[i];
            position = i;
        }
        return position;
    }

    /// <summary>The keys by decreasing value; equal values keep the dictionary's order.</summary>
    [return: NotNullIfNotNull(nameof(dict))]
    public static List<T>? SortKeysByDecreasingValue<T>(this Dictionary<T, int>? dict) where T : notnull =>
        dict?.OrderByDescending(entry => entry.Value).Select(entry => entry.Key).ToList();

    public static void Shuffle<T>(this IList<T>? list)
    {
        for (int n = list?.Count ?? 0; n > 1; n--) Swap(list!, DiceUtil.Next(0, n), n - 1);
    }

    /// <summary>Shuffles the last items only; those before them stay.</summary>
    public static void ShuffleEnd<T>(this IList<T>? list, int nLast)
    {
        if (list == null || nLast <= 0) return;
        if (nLast >= list.Count)
        {
            list.Shuffle();
            return;
        }

        int first = list.Count - nLast;
        for (int position = list.Count - 1; position >= first; position--)
            Swap(list, DiceUtil.Next(first, list.Count), position);
    }

    static void Swap<T>(IList<T> list, int a, int b) => (list[a], list[b]) = (list[b], list[a]);
}
