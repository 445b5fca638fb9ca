# What is made at build time: it lies in the folder "assets" beside the programs. The tools draw and play only what changed.
set(made ${CMAKE_BINARY_DIR}/assets)
set(python /usr/bin/python3) # not the first on the path: only this one sees Debian's packages
set(tools ${CMAKE_SOURCE_DIR}/tools)

file(GLOB pictures CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/pictures/*)
add_custom_command(OUTPUT ${made}/sprites.txt
    COMMAND ${python} ${tools}/atlas.py ${made}
    DEPENDS ${tools}/atlas.py ${tools}/pictures.py ${pictures}
    COMMENT "Drawing the pictures" VERBATIM)

set(written ${CMAKE_SOURCE_DIR}/assets/content)
file(GLOB places CONFIGURE_DEPENDS ${written}/*/map.xml)
set(ground ${CMAKE_SOURCE_DIR}/assets/pictures)
add_custom_command(OUTPUT ${made}/map.png
    COMMAND ${python} ${tools}/island.py ${written} ${made}/map.png
    DEPENDS ${tools}/island.py ${tools}/pictures.py ${places} ${written}/subjects.txt ${pictures}
    COMMENT "Composing the island map" VERBATIM)

file(GLOB scores CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/sounds/*)
add_custom_command(OUTPUT ${made}/sounds.txt
    COMMAND ${python} ${tools}/scores.py build ${made}
    DEPENDS ${tools}/scores.py ${scores}
    COMMENT "Playing the scores" VERBATIM)

# Letters of all texts, as pages of distances. A program of its own, so that a change elsewhere doesn't draw them again.
pkg_check_modules(LETTERS REQUIRED IMPORTED_TARGET freetype2 harfbuzz libpng)
add_executable(letters tools/letters.cpp src/engine/letters/Face.cpp)
target_include_directories(letters PRIVATE src)
target_link_libraries(letters PRIVATE PkgConfig::LETTERS Threads::Threads)
file(GLOB texts CONFIGURE_DEPENDS ${written}/*/texts.*.tsv)
set(fonts ${CMAKE_SOURCE_DIR}/assets/fonts/fonts.txt)
add_custom_command(OUTPUT ${made}/fonts/fonts.txt
    COMMAND letters ${fonts} ${made} ${texts}
    DEPENDS letters ${fonts} ${texts}
    COMMENT "Drawing the letters" VERBATIM)

# Shaders go along as they are: a build's folder has all that its program needs.
file(GLOB shaders CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/shaders/*)
add_custom_command(OUTPUT ${made}/shaders/common.glsl
    COMMAND ${CMAKE_COMMAND} -E make_directory ${made}/shaders
    COMMAND ${CMAKE_COMMAND} -E copy ${shaders} ${made}/shaders
    DEPENDS ${shaders} VERBATIM)

# Documents that the game reads as they were written.
file(GLOB read CONFIGURE_DEPENDS RELATIVE ${written} ${written}/*.json ${written}/garden/*levels.csv ${written}/garden/*growth.tsv ${written}/garden/*popups.xml)
foreach(document ${read})
    add_custom_command(OUTPUT ${made}/content/${document}
        COMMAND ${CMAKE_COMMAND} -E copy ${written}/${document} ${made}/content/${document}
        DEPENDS ${written}/${document} VERBATIM)
    list(APPEND asWritten ${made}/content/${document})
endforeach()

add_custom_target(assets ALL DEPENDS ${asWritten} ${made}/shaders/common.glsl ${made}/fonts/fonts.txt ${made}/sprites.txt ${made}/map.png ${made}/sounds.txt)
