# group.awk -v limit=N HEADERS SOURCES: puts sources that can be compiled as one into groups of up to N, and prints the
# number of the group of each, 0 for one that has to be alone. What a source keeps to itself in a namespace without a
# name is mentioned by no other one of its group, so that all mean the same as alone.
FNR == 1 {
    isHeader = FILENAME ~ /\.h$/
    isOwn = isHeader
    statement = ""
    if (!isHeader) ++count
}
!isHeader {
    code = $0
    # What is said in texts and comments, or of members, is no mention.
    gsub(/"([^"\\]|\\.)*"|'\\?.'|\/\/.*|(\.|->)[A-Za-z0-9_]+/, " ", code)
    for (i = split(code, parts, /[^A-Za-z0-9_]+/); i > 0; --i) {
        if (parts[i] == "" || (count, parts[i]) in isKnown) continue
        isKnown[count, parts[i]]
        words[count] = words[count] " " parts[i]
        ++mentions[parts[i]]
    }
}
/^(using (namespace|enum)|#define)/ { settings[count] = settings[count] $0; next }
/^namespace \{/ { isOwn = 1; next }
/^} \/\/ namespace$/ { isOwn = isHeader; next }
isOwn && /^[A-Za-z_[]/ && !/^(template|requires|public|protected|private|static_assert)/ { statement = " " }
statement != "" {
    sub(/ *\/\/.*/, "")
    statement = statement " " $0
    if (/[;{}]$/) {
        Note(statement)
        statement = ""
    }
}
# Those that keep words to themselves which many others use are the hardest to place, so they come first.
END {
    for (i = 1; i <= count; ++i) {
        for (j = split(own[i], names, " "); j > 0; --j) {
            if (mentions[names[j]] > 1) clashes[i] += mentions[names[j]]
        }
        if (clashes[i] > most) most = clashes[i]
    }
    for (; most >= 0; --most) {
        for (i = 1; i <= count; ++i) if (clashes[i] == most) groups[i] = Place(i)
    }
    for (i = 1; i <= count; ++i) print groups[i]
}

# The names that it declares: two in "constexpr int a = 1, b{2};".
function Note(statement,   n, parts, i, name) {
    gsub(/"[^"]*"|\[\[[a-z_]+\]\]| final| const \{/, "", statement)
    while (gsub(/<[^<>]*>|\([^()]*\)|\{[^{}]*\}/, "", statement)) {}
    sub(/ :[^:].*/, "", statement)
    n = split(statement, parts, ",")
    for (i = 1; i <= n; ++i) {
        sub(/ *([[({;=].*)?$/, "", parts[i])
        if (!match(parts[i], /[ *&][A-Za-z0-9_]+$/)) continue
        name = substr(parts[i], RSTART + 1)
        if (isHeader) shared[name]
        else own[count] = own[count] " " name
    }
}

function Place(source,   names, i, group) {
    for (i = split(own[source], names, " "); i > 0; --i) {
        if (names[i] in shared) return 0 # else it would see a header that it doesn't include
    }
    group = 1
    while (!Fits(source, group)) ++group
    ++sizes[group]
    setting[group] = settings[source]
    for (i = split(own[source], names, " "); i > 0; --i) kept[group, names[i]]
    for (i = split(words[source], names, " "); i > 0; --i) mentioned[group, names[i]]
    return group
}

function Fits(source, group,   names, i) {
    if (!sizes[group]) return 1
    if (sizes[group] >= limit || setting[group] != settings[source]) return 0
    for (i = split(own[source], names, " "); i > 0; --i) if ((group, names[i]) in mentioned) return 0
    for (i = split(words[source], names, " "); i > 0; --i) if ((group, names[i]) in kept) return 0
    return 1
}
