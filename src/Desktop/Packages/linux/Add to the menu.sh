#!/bin/sh
# Shows Quorvane among this user's programs, wherever its folder lies.
here=$(cd "$(dirname "$0")" && pwd) || exit
menu=${XDG_DATA_HOME:-$HOME/.local/share}/applications
program=$(printf %s "$here/Quorvane" | sed 's/["`$\\]/\\&/g; s/\\/\\\\/g; s/%/%%/g')
mkdir -p "$menu"
{
    grep -v '^Exec=\|^Icon=' "$here/Quorvane.desktop"
    printf 'Exec="%s"\nIcon=%s\n' "$program" "$here/Quorvane.png"
} > "$menu/Quorvane.desktop"
